/**
 * Provides the Vietnamese terms of use as one exported string, laid out as a title, an
 * introduction and nineteen numbered sections. It is pure data: the value is complete once the
 * module has loaded, and the code that shows it decides on layout, scrolling and how acceptance is
 * recorded. Section order and numbering follow the Portuguese and Turkish texts, which makes it
 * possible to compare the translations clause by clause without reading Vietnamese.
 */
export const termsOfUse = `Điều khoản sử dụng

Hãy đọc các điều khoản này trước khi đăng ký. Chúng cho biết tài khoản và dịch vụ cộng đồng làm những gì, dữ liệu của bạn được xử lý ra sao và bạn cần tuân thủ điều gì. Khi chọn "Đồng ý", bạn chấp nhận các điều khoản này. Nếu không chấp nhận, xin đừng đăng ký: bạn vẫn cài đặt được thiết bị của mình mà không cần tài khoản.

1. Phạm vi của các điều khoản này

1.1 "Phần mềm" là chương trình cấu hình này cùng với dịch vụ driver mà nó cài trên máy tính của bạn. "Nhà cung cấp" là công ty cung cấp phần mềm cho thiết bị của bạn và vận hành các dịch vụ tài khoản, cộng đồng, trợ lý và cập nhật. "Nội dung của bạn" là mọi thứ bạn chia sẻ qua phần mềm: hiệu ứng đèn, ảnh, ảnh động, cấu hình và macro, cùng tên và mô tả bạn đặt cho chúng.
1.2 Các điều khoản này áp dụng cho tài khoản, cộng đồng, trợ lý và các bản cập nhật. Chúng không hạn chế các quyền mà pháp luật dành cho bạn với tư cách người tiêu dùng, cũng không hạn chế bảo hành của thiết bị.
1.3 Nếu bạn dùng phần mềm cho một công ty, câu lạc bộ hoặc tổ chức khác, bạn chấp nhận các điều khoản này thay cho tổ chức đó và bảo đảm rằng những người dùng tài khoản sẽ tuân thủ.

2. Những gì dùng được mà không cần tài khoản

2.1 Bạn không cần tài khoản để gán lại phím và nút, đặt hành trình phím, đổi ánh sáng, ghi macro, nạp ảnh vào màn hình thiết bị, hiệu chuẩn bàn phím hay cập nhật firmware.
2.2 Cài đặt của bạn được lưu trong thiết bị và trên máy tính của bạn. Chúng ở lại đó cho đến khi bạn thay đổi, xóa hoặc khôi phục cài đặt gốc.
2.3 Bạn cần tài khoản để tải từ cộng đồng, chia sẻ với cộng đồng, và để thích hoặc báo cáo những gì người khác đã chia sẻ.

3. Tài khoản của bạn

3.1 Để đăng ký, bạn cung cấp tên người dùng, địa chỉ email và mật khẩu. Địa chỉ email phải là của chính bạn, vì mã xác minh khi quên mật khẩu sẽ được gửi đến đó.
3.2 Tên người dùng có 4 đến 20 ký tự, mật khẩu có 6 đến 25 ký tự. Cả hai đều không được chứa dấu cách. Hãy chọn mật khẩu mà bạn không dùng ở nơi nào khác.
3.3 Tên người dùng của bạn hiện bên cạnh mọi thứ bạn chia sẻ. Đừng chọn tên mạo danh người khác, xúc phạm người khác hoặc vi phạm pháp luật. Nhà cung cấp có thể yêu cầu bạn đổi tên như vậy.
3.4 Bạn chịu trách nhiệm về những gì diễn ra qua tài khoản của mình. Hãy giữ kín mật khẩu. Nếu nghĩ rằng người khác biết mật khẩu, hãy đổi ngay trong "Tài khoản của tôi". Khi đó bạn sẽ được đăng xuất và đăng nhập lại bằng mật khẩu mới.
3.5 Sau khi bạn đăng nhập, phần mềm giữ bằng chứng đăng nhập trong kho mật khẩu được bảo vệ của hệ điều hành, để bạn không phải đăng nhập mỗi lần. Hãy đăng xuất khi dùng máy tính không phải của mình.
3.6 Mỗi tài khoản dành cho một người. Đừng bán, cho thuê hoặc chuyển tài khoản cho người khác.
3.7 Nếu bạn chưa đủ tuổi ký kết hợp đồng tại nơi mình sống, chỉ đăng ký khi có sự đồng ý của cha mẹ hoặc người giám hộ. Cha mẹ nên xem những gì con mình chia sẻ.

4. Chia sẻ với cộng đồng

4.1 Khi bạn chia sẻ, phần mềm tải lên chính tác phẩm, tên, mô tả, cùng thương hiệu và mẫu của thiết bị mà tác phẩm được làm cho. Người khác sẽ thấy những thông tin này cùng với tên người dùng của bạn, ngày chia sẻ và số lượt tải, thích và không thích.
4.2 Chỉ chia sẻ những gì bạn tự làm hoặc được phép chuyển tiếp. Ảnh, ảnh động và văn bản có thể được bảo vệ bởi quyền của người khác, ngay cả khi tìm thấy chúng tự do trên internet. Nếu có thể nhận ra ai đó trong ảnh, hãy hỏi họ trước.
4.3 Nội dung của bạn vẫn là của bạn. Khi chia sẻ, bạn cho phép nhà cung cấp lưu trữ, hiển thị trong cộng đồng và điều chỉnh về mặt kỹ thuật, ví dụ kích thước hoặc định dạng, trong thời gian nội dung được chia sẻ. Bạn cũng cho phép người dùng khác tải về, dùng trên thiết bị của họ và sửa đổi để dùng riêng. Không ai phải trả tiền cho bạn vì việc này.
4.4 Bạn có thể xóa những gì đã chia sẻ bất cứ lúc nào trong mục "Đã chia sẻ". Nội dung đó sẽ biến mất khỏi cộng đồng. Các bản mà người khác đã tải về trước đó vẫn thuộc về họ.
4.5 Hãy xem lại tên, mô tả và hình ảnh trước khi chia sẻ. Đừng đưa vào địa chỉ, số điện thoại hoặc thông tin riêng tư khác, dù của bạn hay của người khác.
4.6 Macro chứa các phím bạn đã nhấn trong lúc ghi và thời gian giữa chúng. Đừng bao giờ chia sẻ macro gõ ra mật khẩu, địa chỉ hoặc điều gì riêng tư.
4.7 Cộng đồng không phải là két an toàn cho tác phẩm của bạn. Hãy tự giữ bản sao của những gì quan trọng với bạn.

5. Những điều không được phép

5.1 Đừng chia sẻ nội dung trái pháp luật, khiêu dâm, thù hằn hoặc tàn bạo, kích động phạm tội, gây hại cho trẻ vị thành niên, hoặc xúc phạm, đe dọa hay bêu xấu người khác.
5.2 Đừng chia sẻ nội dung xâm phạm bản quyền, nhãn hiệu, quyền đối với hình ảnh cá nhân hoặc các quyền khác.
5.3 Đừng quảng cáo, đừng đánh lừa người dùng khác và đừng chia sẻ lặp đi lặp lại cùng một thứ.
5.4 Đừng chia sẻ tệp được làm ra để gây hại cho thiết bị, máy tính hoặc dịch vụ, hay để gian lận trong thi đấu.
5.5 Đừng tìm cách vào tài khoản của người khác, vượt qua các biện pháp bảo vệ, làm quá tải dịch vụ hoặc tự động thu thập nội dung của dịch vụ.
5.6 Đừng thích, không thích hoặc báo cáo để làm hại ai đó, và đừng dùng nhiều tài khoản để thay đổi thứ tự hiển thị.

6. Báo cáo và khiếu nại

6.1 Nếu thấy nội dung vi phạm các quy tắc này, hãy chọn "Báo cáo", chọn lý do và mô tả vấn đề. Nhà cung cấp xem xét báo cáo và quyết định nội dung có được giữ lại hay không.
6.2 Nếu quyền của chính bạn bị xâm phạm, hãy viết thêm cho bộ phận chăm sóc khách hàng của nhà cung cấp. Hãy nêu đó là nội dung nào, quyền nào là của bạn và cách liên hệ với bạn, để vấn đề được giải quyết nhanh chóng.
6.3 Nếu nội dung của bạn bị gỡ và bạn cho rằng đó là nhầm lẫn, bạn cũng có thể viết cho bộ phận chăm sóc khách hàng. Sẽ có người xem xét lại.

7. Tải về từ cộng đồng

7.1 Những gì bạn thấy trong cộng đồng đến từ người dùng khác. Nhà cung cấp không kiểm tra từng tác phẩm trước khi hiển thị, và không hứa rằng chúng đúng, hữu ích hoặc phù hợp với thiết bị của bạn.
7.2 Cấu hình tải về sẽ thay thế chức năng phím và các cài đặt khác khi bạn nạp vào thiết bị. Hãy lưu cấu hình của mình trước nếu muốn giữ lại.
7.3 Macro nhấn phím và nút chuột thay bạn. Hãy xem các thao tác trong macro trước khi dùng macro mà bạn không tự ghi.
7.4 Tác phẩm tải về chỉ để bạn dùng riêng. Đừng chia sẻ lại như thể là của mình và đừng bán chúng.

8. Macro, chức năng phím và trò chơi

8.1 Macro, bắn liên thanh, ghìm tâm, cặp phím, phím bật/tắt và các chức năng tương tự thay đổi cách thao tác của bạn đến với trò chơi hoặc chương trình. Một số trò chơi, giải đấu và nền tảng không cho phép và có thể loại người chơi sử dụng chúng.
8.2 Hãy tìm hiểu quy tắc áp dụng cho bạn trước khi dùng chức năng như vậy. Chỉ bạn chịu trách nhiệm tuân thủ. Nhà cung cấp không chịu trách nhiệm về tài khoản bị khóa, tiến trình bị mất hoặc kết quả không được công nhận.
8.3 Phần mềm chỉ ghi lại phím và nút chuột trong lúc bạn ghi macro, và luôn cho thấy là đang ghi. Macro ở lại trên máy tính của bạn, trừ khi bạn chia sẻ hoặc nạp vào thiết bị.

9. Trợ lý

9.1 Một số thiết bị có trợ lý trả lời câu hỏi và có thể đổi ánh sáng cho bạn. Khi bạn gửi tin nhắn cho trợ lý, tin nhắn đó, thương hiệu, tên và loại thiết bị của bạn cùng một số nhận diện cuộc trò chuyện được gửi đến dịch vụ của trợ lý để viết câu trả lời.
9.2 Câu trả lời được tạo tự động. Chúng có thể thiếu hoặc sai. Đừng dựa vào chúng trong các vấn đề y tế, pháp lý, tài chính hoặc vấn đề quan trọng khác, và hãy kiểm tra những gì bạn chuyển tiếp.
9.3 Đừng gửi mật khẩu, bí mật hoặc thông tin riêng tư của người khác cho trợ lý, và đừng dùng trợ lý để tạo ra những gì các điều khoản này cấm.
9.4 Phần mềm cũng liệt kê công cụ AI của các công ty khác. Chúng mở trong trình duyệt của bạn. Điều khoản và giá của các công ty đó được áp dụng, và nhà cung cấp không có ảnh hưởng đến chúng.

10. Cập nhật

10.1 Để tìm bản cập nhật, phần mềm hỏi dịch vụ cập nhật về các phiên bản mới nhất. Khi đó phần mềm gửi số mẫu của thiết bị, thương hiệu của phần mềm hoặc loại hệ điều hành. Bản cập nhật chỉ được tải về và cài đặt khi bạn yêu cầu.
10.2 Trước khi cập nhật firmware, hãy nối thiết bị bằng cáp. Đừng rút thiết bị, tắt máy tính hoặc đóng phần mềm cho đến khi cập nhật xong. Cập nhật bị gián đoạn có thể khiến thiết bị không hoạt động cho đến khi firmware được khôi phục trong chế độ khôi phục.
10.3 Bản cập nhật có thể thêm, thay đổi hoặc bỏ chức năng, và cài đặt trong thiết bị có thể bị mất. Hãy lưu những gì bạn muốn giữ trước khi bắt đầu.

11. Dữ liệu của bạn

11.1 Với tài khoản, nhà cung cấp xử lý tên người dùng, địa chỉ email, mật khẩu và thời điểm bạn dùng dịch vụ. Với cộng đồng, nhà cung cấp xử lý những gì bạn chia sẻ, tải về, thích và báo cáo.
11.2 Dữ liệu được dùng để vận hành tài khoản và cộng đồng, gửi mã xác minh cho bạn, xử lý báo cáo, giữ an toàn cho dịch vụ và thực hiện nghĩa vụ pháp lý. Dữ liệu này không cần cho bất cứ việc gì phần mềm làm trên máy tính của bạn.
11.3 Những gì bạn lưu mà không chia sẻ sẽ ở lại trên máy tính của bạn: macro, hiệu ứng đèn, ảnh, ảnh động và cấu hình, cùng bản sao cài đặt của các thiết bị. Bạn có thể xóa các tác phẩm đã lưu trong phần mềm.
11.4 Nếu bạn hiển thị thông tin hệ thống trên màn hình thiết bị, phần mềm đọc các số liệu như mức dùng bộ xử lý, bộ nhớ và ổ đĩa, và chỉ gửi chúng đến thiết bị đó.
11.5 Dịch vụ driver chạy trên máy tính của bạn và chỉ trả lời máy tính đó. Dịch vụ chuyển lệnh giữa phần mềm và các thiết bị của bạn và giữ các tác phẩm bạn đã lưu.
11.6 Bạn có thể hỏi nhà cung cấp đang giữ dữ liệu nào về bạn, và yêu cầu sửa hoặc xóa dữ liệu đó. Nếu tài khoản của bạn bị xóa, bạn không đăng nhập được nữa, và những gì bạn đã chia sẻ sẽ được gỡ khỏi cộng đồng, trừ khi pháp luật yêu cầu phải giữ lại.
11.7 Thông báo về quyền riêng tư của nhà cung cấp cho biết rõ hơn dữ liệu được giữ bao lâu, xử lý ở đâu và bạn có thể liên hệ với ai.

12. Sử dụng an toàn

12.1 Hiệu ứng đèn nhấp nháy nhanh có thể gây khó chịu hoặc, trong trường hợp hiếm gặp, gây co giật ở người nhạy cảm với ánh sáng. Hãy chọn hiệu ứng dịu hoặc tắt đèn nếu bạn hoặc người ở gần có thể bị ảnh hưởng.
12.2 Hãy thử các chức năng phím mới trước khi dựa vào chúng. Đừng dùng thiết bị hoặc phần mềm ở nơi mà một lần nhấn nhầm có thể gây nguy hiểm cho người khác hoặc gây thiệt hại lớn.

13. Khả năng sử dụng

13.1 Nhà cung cấp muốn dịch vụ luôn sẵn sàng khi bạn cần, nhưng không thể hứa điều đó. Bảo trì, sự cố, quá tải hoặc các sự kiện ngoài tầm kiểm soát có thể làm gián đoạn dịch vụ.
13.2 Nhà cung cấp có thể thay đổi hoặc chấm dứt dịch vụ. Nếu cộng đồng chấm dứt, những gì đã lưu trên máy tính và trong thiết bị của bạn vẫn dùng được.

14. Phần mềm

14.1 Bạn được cài đặt phần mềm và dùng để cài đặt thiết bị của mình miễn phí. Bạn không được bán, cho thuê phần mềm hoặc gỡ bỏ thông báo về quyền trong đó. Ở nơi pháp luật cho phép kiểm tra hoặc sao chép phần mềm, điều đó vẫn được phép.
14.2 Phần mềm chứa các phần do người khác làm, có giấy phép riêng. Với các phần đó, giấy phép riêng được ưu tiên áp dụng.

15. Trách nhiệm

15.1 Nhà cung cấp chịu trách nhiệm không giới hạn khi pháp luật yêu cầu, ví dụ trong trường hợp cố ý và sơ suất nghiêm trọng, hoặc khi có tổn hại đến tính mạng, thân thể hay sức khỏe.
15.2 Ngoài ra, và trong phạm vi pháp luật cho phép, nhà cung cấp không chịu trách nhiệm về thiệt hại do nội dung người dùng khác chia sẻ, do cài đặt bạn tự chọn, do sử dụng trái với các điều khoản này hoặc hướng dẫn, hay do dịch vụ của công ty khác ngừng hoạt động.
15.3 Nếu bạn vi phạm các điều khoản này hoặc xâm phạm quyền của người khác và nhà cung cấp bị thiệt hại vì việc đó, bạn phải bồi thường trong phạm vi lỗi của mình.

16. Khi quy tắc bị vi phạm

16.1 Nếu bạn vi phạm các điều khoản này, nhà cung cấp có thể gỡ nội dung của bạn, hạn chế tài khoản trong một thời gian hoặc đóng tài khoản, tùy theo mức độ nghiêm trọng. Khi có thể, bạn sẽ được cho biết lý do và được phản hồi.
16.2 Không được thay tài khoản đã bị đóng bằng tài khoản mới nếu nhà cung cấp không đồng ý.

17. Ngừng dùng tài khoản

17.1 Bạn có thể ngừng dùng dịch vụ bất cứ lúc nào mà không cần nêu lý do.
17.2 Để xóa tài khoản, hãy viết cho bộ phận chăm sóc khách hàng của nhà cung cấp từ địa chỉ email của tài khoản. Trước đó, hãy xóa trong mục "Đã chia sẻ" những gì bạn muốn biến mất ngay.

18. Thay đổi các điều khoản này

18.1 Nhà cung cấp có thể thay đổi các điều khoản này nếu dịch vụ, pháp luật hoặc cách sử dụng dịch vụ thay đổi. Bạn được thông báo về các thay đổi quan trọng trước khi chúng có hiệu lực.
18.2 Nếu không đồng ý với một thay đổi, bạn có thể ngừng dùng tài khoản trước khi thay đổi đó được áp dụng. Nếu bạn tiếp tục dùng tài khoản sau đó, các điều khoản đã thay đổi sẽ áp dụng cho bạn.

19. Quy định cuối cùng

19.1 Nếu một phần của các điều khoản này không có hiệu lực, các phần còn lại vẫn có hiệu lực.
19.2 Pháp luật của nơi nhà cung cấp đặt trụ sở được áp dụng. Nếu là người tiêu dùng, bạn vẫn giữ sự bảo vệ mà pháp luật nước mình dành cho bạn, và có thể đưa vụ việc ra tòa án tại đó.
19.3 Nếu có câu hỏi hoặc khiếu nại, trước tiên hãy viết cho bộ phận chăm sóc khách hàng. Hầu hết vấn đề có thể được giải quyết theo cách đó.
19.4 Các điều khoản này có bằng nhiều ngôn ngữ. Nếu chúng khác nhau, phiên bản bằng ngôn ngữ tại trụ sở của nhà cung cấp được áp dụng, trừ khi pháp luật nước bạn quy định khác.`;
