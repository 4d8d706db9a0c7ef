/*
 * Makes the server refuse the next request of a kind, triggers it as the game would, and counts
 * the labels that show the text of the error. Taps must give one toast, the poll for friends none.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Game.Tests.Requests;

public sealed class RefusalTests : PlayTest
{
    [Fact]
    public void A_refused_tap_says_why_once_and_polls_say_nothing()
    {
        PlayAsGuest();
        foreach (var (request, tap, toasts) in new (GameProtocolNumber, Action, int)[]
        {
            // Its callback looks at successes only, and the next one's tells by itself.
            (GameProtocolNumber.CmdShopBuyReq, static () => MallModel.BuyDailySelect(1002), 1),
            (GameProtocolNumber.CmdChatSendReq, static () => ChatModel.SendMessage("Hello", static data => data.IsGranted()), 1),
            (GameProtocolNumber.CmdHeroBoxOpenReq, static () => NetworkSystem.Send(new HeroBoxOpenReq()), 1),
            (GameProtocolNumber.CmdFriendInfoListReq, FriendModel.Initialize, 0),
        })
        {
            // The cases share one text, so a toast left from the case before would be counted
            // again.
            Until("silence", static () => !NetworkSystem.IsAwaitingReply && CountToasts() == 0);
            Server.Switches.RefuseNext(request, ErrorCode.RequestParamError);
            tap();
            Until("the refusal", static () => !NetworkSystem.IsAwaitingReply);
            Assert.Equal((request, toasts), (request, CountToasts()));
        }

        static int CountToasts()
        {
            // Taken from the game's own table, so the test holds in whatever language is running.
            var text = TextSystem.GetText(TableDataSystem.GetSingleMarked_Words((int)ErrorCode.RequestParamError)!.TextID);
            return All<Label>.Running.Count(label => label.Text == text);
        }
    }
}
