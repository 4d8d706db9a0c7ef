/*
 * Puts a letter with a doubtful gift beside the welcome letter and claims everything at once; the
 * welcome gift must still arrive, whatever becomes of letter 99 and its item 127.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Game.Tests.Mail;

public sealed class MailBoxTests : PlayTest
{
    [Fact]
    public void A_gift_that_damage_has_made_unknown_keeps_no_other_letter_away()
    {
        PlayAsGuest();
        var welcome = Assert.Single(MailModel.MailDataList);
        MailModel.UpdateMail(new MailHeader { MailId = 99, Item = { new ItemProtocol { ItemId = 127, ItemCount = 1 } } });
        UISystem.Show<MailUI>();
        Until("the letters", static () => UISystem.IsOpen<MailUI>());
        Press<MailUI>("receiveAllButton");
        Until("the gift of the other one", () => !welcome.HasGift);
    }
}
