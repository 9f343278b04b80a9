export { Page_社区分享 } from './community_page';
