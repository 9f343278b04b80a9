export { LogInOrRegisterPopUp } from './log_in_or_register_pop_up';
export { Page_UserCenter_个人中心 } from './user_centre_page';
