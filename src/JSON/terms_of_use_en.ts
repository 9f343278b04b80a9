/** What a user accepts when registering; the other languages promise the same, clause by clause. */
export const termsOfUse = `Terms of Use

Please read these terms before you register. They tell what the account and the community service do, what happens to your data and what is expected of you. By choosing "Agree" you accept them. If you do not accept them, do not register: you can set up your devices without an account.

1. What these terms cover

1.1 "The software" is this configuration program together with the driver service that it installs on your computer. "The provider" is the company that supplies the software for your device and runs the account, community, assistant and update services. "Your content" is everything that you share through the software: light effects, images, animations, configurations and macros, and the names and descriptions that you give them.
1.2 These terms cover the account, the community, the assistant and the updates. They do not limit the rights that the law gives you as a consumer, nor the warranty of your device.
1.3 If you use the software for a company, a club or another organization, you accept these terms for it and make sure that those who use the account keep to them.

2. What works without an account

2.1 You need no account to remap keys and buttons, to set key travel, to change the lighting, to record macros, to write images to a device screen, to calibrate a keyboard or to update the firmware.
2.2 Your settings are stored in your device and on your computer. They stay there until you change or delete them or restore the factory settings.
2.3 You need an account to download from the community, to share with it, and to like or report what others have shared.

3. Your account

3.1 To register, you give a user name, an email address and a password. The email address must be your own, because the verification code for a forgotten password is sent to it.
3.2 A user name has 4 to 20 characters, a password has 6 to 25. Neither may contain spaces. Choose a password that you use nowhere else.
3.3 Your user name is shown beside everything that you share. Do not choose a name that passes you off as somebody else, that insults others or that breaks the law. The provider may ask you to change such a name.
3.4 You are responsible for what happens through your account. Keep your password to yourself. If you think that somebody else knows it, change it at once under "My Account". You are then logged out and log in again with the new password.
3.5 After you log in, the software keeps the proof of it in the protected password store of your operating system, so that you do not have to log in every time. Log out when you use a computer that is not your own.
3.6 An account is meant for one person. Do not sell it, rent it out or pass it on.
3.7 If you are not old enough to enter into a contract where you live, register only with the consent of a parent or guardian. Parents are asked to look at what their children share.

4. Sharing with the community

4.1 When you share something, the software uploads the work itself, its name, its description, and the brand and model of the device that it was made for. Others then see these together with your user name, the date, and the numbers of downloads, likes and dislikes.
4.2 Share only what you made yourself or are allowed to pass on. Images, animations and texts may be protected by the rights of others even if they can be found freely on the internet. If people can be recognized in a picture, ask them first.
4.3 Your content remains yours. By sharing it you allow the provider to store it, to show it in the community and to adapt it technically, for example in size or format, for as long as it is shared. You also allow other users to download it, to use it on their devices and to change it for their own use. Nobody owes you a payment for this.
4.4 You can delete what you have shared at any time under "My Shares". It then disappears from the community. Copies that others downloaded before remain with them.
4.5 Look at names, descriptions and pictures before you share them. Do not include your address, your telephone number or other private details, neither your own nor anybody else's.
4.6 A macro contains the keys that you pressed while you recorded it, with the time between them. Never share a macro that types a password, an address or anything else that is private.
4.7 The community is no safe for your works. Keep your own copies of what matters to you.

5. What is not allowed

5.1 Do not share anything that is illegal, sexually explicit, hateful or cruel, that incites to crime, that harms minors, or that insults, threatens or exposes others.
5.2 Do not share anything that violates copyrights, trade marks, the right to one's own picture or other rights.
5.3 Do not advertise, do not mislead other users and do not share the same thing again and again.
5.4 Do not share files that are made to damage a device, a computer or the service, or that cheat in a competition.
5.5 Do not try to get into the accounts of others, to get around protections, to overload the service or to collect its content automatically.
5.6 Do not like, dislike or report things to harm somebody, and do not use several accounts to change the order of what is shown.

6. Reports and complaints

6.1 If you see something that breaks these rules, choose "Report", pick the reason and describe what is wrong. The provider looks at reports and decides whether the content stays.
6.2 If your own rights are violated, please also write to the provider's customer service. Say which content it is, which right is yours and how you can be reached, so that the matter can be settled quickly.
6.3 If your content was removed and you think that this was a mistake, you can write to the customer service as well. Somebody will look at it again.

7. Downloads from the community

7.1 What you find in the community comes from other users. The provider does not check every work before it appears, and does not promise that it is correct, useful or suitable for your device.
7.2 A downloaded configuration replaces key assignments and other settings when you write it to your device. Save your own configuration first if you want to keep it.
7.3 A macro presses keys and mouse buttons for you. Look at its events before you use a macro that you did not record yourself.
7.4 Downloaded works are for your own use. Do not share them again as if they were yours, and do not sell them.

8. Macros, key functions and games

8.1 Macros, rapid fire, recoil control, paired keys, toggle keys and similar functions change how your input reaches a game or a program. Some games, tournaments and platforms do not allow them and may exclude players who use them.
8.2 Find out about the rules that apply to you before you use such a function. You alone are responsible for keeping to them. The provider is not liable for suspended accounts, lost progress or results that do not count.
8.3 The software records keys and mouse buttons only while you record a macro, and it shows that it is recording. Macros stay on your computer unless you share them or write them to a device.

9. The assistant

9.1 For some devices there is an assistant that answers questions and can change the lighting for you. When you send it a message, the message, the brand, name and type of your device and a number that identifies the conversation go to the assistant's service, which writes the answer.
9.2 The answers are generated automatically. They can be incomplete or wrong. Do not rely on them in medical, legal, financial or other important matters, and check what you pass on.
9.3 Do not send passwords, secrets or private details of others to the assistant, and do not use it to create anything that these terms forbid.
9.4 The software also lists AI tools of other companies. They open in your browser. Their own terms and prices apply, and the provider has no influence on them.

10. Updates

10.1 To find updates, the software asks the update service for the latest versions. In doing so it sends the model number of the device, the brand of the software or the kind of operating system. Updates are downloaded and installed only when you ask for it.
10.2 Before a firmware update, connect the device by cable. Do not unplug it, turn the computer off or close the software until the update is complete. An interrupted update can leave the device unable to work until its firmware has been restored in recovery mode.
10.3 An update can add, change or remove functions, and settings in the device may be lost. Save what you want to keep before you start.

11. Your data

11.1 For the account, the provider processes your user name, your email address, your password and the times at which you use the service. For the community, it processes what you share, download, like and report.
11.2 The data is used to run the account and the community, to send you verification codes, to deal with reports, to keep the services secure and to fulfil legal duties. It is not needed for anything that the software does on your own computer.
11.3 What you save without sharing it remains on your computer: your macros, light effects, images, animations and configurations, and copies of the settings of your devices. You can delete the saved works in the software.
11.4 If you show system information on a device screen, the software reads figures such as the load of the processor, the memory and the disks, and sends them to that device only.
11.5 The driver service runs on your computer and answers that computer only. It carries commands between the software and your devices and keeps your saved works.
11.6 You can ask the provider which data it holds about you, and have it corrected or deleted. If your account is deleted, you can no longer log in, and what you have shared is removed from the community, unless the law requires that it be kept.
11.7 The provider's privacy notice tells more about how long data is kept, where it is processed and whom you can turn to.

12. Safe use

12.1 Fast, flashing light effects can cause discomfort or, in rare cases, seizures in people who are sensitive to light. Choose a calm effect or turn the lights off if you or people near you may be affected.
12.2 Test new key assignments before you rely on them. Do not use the devices or the software where a wrong key press could endanger people or cause great damage.

13. Availability

13.1 The provider wants the services to be there whenever you need them, but cannot promise it. Maintenance, faults, overload or events beyond its control can interrupt them.
13.2 The provider may change the services or end them. If the community ends, what is saved on your computer and in your devices remains usable.

14. The software

14.1 You may install the software and use it to set up your devices, free of charge. You may not sell it, rent it out or remove notices of rights from it. Where the law allows you to examine or copy software, this remains allowed.
14.2 The software contains parts made by others that come with their own licences. For those parts, these licences take precedence.

15. Liability

15.1 The provider is liable without limit where the law demands it, for example for intent and gross negligence and for injury to life, body or health.
15.2 Beyond that, and as far as the law allows, the provider is not liable for damage caused by content that other users have shared, by settings that you chose yourself, by use against these terms or against the instructions, or by the failure of services of other companies.
15.3 If you break these terms or violate the rights of others and the provider suffers damage from it, you have to make up for that damage as far as you are to blame.

16. When rules are broken

16.1 If you break these terms, the provider may remove your content, restrict your account for a time or close it, depending on how serious the matter is. Where possible, you are told the reason and can reply.
16.2 A closed account may not be replaced by a new one without the provider's consent.

17. Ending the use of your account

17.1 You can stop using the service at any time, without giving a reason.
17.2 To have your account deleted, write to the provider's customer service from the email address of the account. Before you do so, delete under "My Shares" whatever you want to see gone at once.

18. Changes to these terms

18.1 The provider may change these terms if the services, the law or the way in which the services are used change. You are told of important changes before they take effect.
18.2 If you do not agree with a change, you can end the use of your account before it applies. If you go on using the account after that, the changed terms apply to you.

19. Final provisions

19.1 If one part of these terms does not hold, the others remain in force.
19.2 The law of the place where the provider has its seat applies. If you are a consumer, you also keep the protection that the law of your own country gives you, and you may turn to the courts there.
19.3 If you have a question or a complaint, please write to the customer service first. Most matters can be settled that way.
19.4 These terms exist in several languages. If they differ, the version in the language of the provider's seat applies, unless the law of your country says otherwise.`;
