/*
 * Lets two players on one server chat, become friends, send energy, share a gift, open mail and
 * compare rankings while answers get lost and lines break. The test signs in the base class's game
 * first and Ben's game copy second, then runs the scenes in a fixed order, since later ones need
 * the friendship and the panels that earlier ones leave behind. The scenes wait through Act and
 * Until, which call the overridden Step to move both games on. Several compare exact lists or
 * balances, so that a request that took effect twice would show.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Together;

/// <summary>Two games against one server, played by people who know each other. Their lines break all the time.</summary>
public sealed class TogetherTests : PlayTest
{
    private const int Gold = 1;
    private const int Diamond = 2;

    /// <summary>
    /// Field initializers run before the base constructor, so these exist before the server and the
    /// first game start.
    /// </summary>
    private readonly GameCopy copy = new();
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("zelk-other-");
    private readonly dynamic ann = new Person();
    private dynamic? other;

    private dynamic Ben => other!;

    [Fact]
    public void What_players_do_with_each_other_happens_once_whatever_becomes_of_their_lines()
    {
        PlayAsGuest();
        // The copy gets the time from this test's ServerClock, so both games and the server share
        // one clock.
        other = copy.MakePerson(folder.FullName, Address.ToString().TrimEnd('/'), () => ServerClock.GetUtcNow().ToUnixTimeMilliseconds(), Log);
        Act("the other's sign-in", () => Ben.Press("LoginUI", "guestButton"));
        Until("the other's lobby", () => Ben.IsPlaying);
        // Ann gets more than Ben, and LookAtEachOther expects her ahead of him in the ranking.
        ann.Command("item gain 4 5000");
        Ben.Command("item gain 4 4000");
        Talk();
        BecomeFriends();
        SendEnergy();
        ShareGift();
        OpenMail();
        LookAtEachOther();
    }

    public override void Dispose()
    {
        base.Dispose();
        folder.Delete(recursive: true);
    }

    // Both want to play on whenever a line has broken. The game of this test comes last: what it presses itself goes on there.
    protected override void Step()
    {
        // Until MakePerson has returned there is only this test's game to move, as during
        // PlayAsGuest.
        if (other == null)
        {
            base.Step();
            return;
        }
        other.Step();
        other.Press("ConfirmUI", "confirmButton");
        ann.Step();
        ann.Press("ConfirmUI", "confirmButton");
    }

    private void Talk()
    {
        Open(ann, ModuleName.Chat, "ChatUI");
        Open(Ben, ModuleName.Chat, "ChatUI");
        Say(ann, "Hello!");
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdChatSendReq);
        Say(Ben, "Hello Ann!");
        Server.Switches.CutAt(GameProtocolNumber.CmdChatSendReq);
        Say(ann, "How are you?");
        Server.CutConnections();
        Say(Ben, "Fine.");
        // Say waits only until the speaker has the line, so ann may not have Ben's last one yet.
        // The exact comparison below also catches a line that arrived twice or out of order.
        Until("the last word", () => ann.Heard.Length == 4);
        string[] said = ["Hello!", "Hello Ann!", "How are you?", "Fine."];
        Assert.Equal(said, (string[])ann.Heard);
        Assert.Equal(said, (string[])Ben.Heard);
    }

    private void BecomeFriends()
    {
        Open(ann, ModuleName.Friend, "FriendUI");
        Act("the search", () => ann.Press("FriendUI", "addFriendButton"));
        Act("the name", () => ann.IsPlaying && ann.Type("FriendUI", "userNameInputField", Ben.Name) && ann.Press("FriendUI", "searchButton"));
        Server.Switches.CutAt(GameProtocolNumber.CmdFriendApplyReq);
        Act("the question", () => ann.Press("FriendUI", "applyButton", Ben.Name));

        Open(Ben, ModuleName.Friend, "FriendUI");
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdFriendAcceptApplyReq);
        // Each try loads the list anew: LookAgain chooses friendListButton first, then
        // applyListButton, because a request may have come in since the last look.
        Act("the answer", () => LookAgain(Ben, "applyListButton") && Ben.Press("FriendUI", "agreeButton", ann.Name));
        foreach (var (person, friend) in ((dynamic, dynamic)[])[(ann, Ben), (Ben, ann)])
            Until("the friend", () => LookAgain(person, "friendListButton") && person.CanPress("FriendUI", "sendAPButton", friend.Name));
    }

    private void SendEnergy()
    {
        var before = (long)Ben.Energy;
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdFriendGiftEnergyReq);
        Act("the energy", () => ann.IsPlaying && ann.Press("FriendUI", "sendAPButton", Ben.Name));
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdFriendGainGiftEnergyReq);
        Act("the energy's coming", () => LookAgain(Ben, "receiveAPButton") && Ben.Press("FriendUI", "receiveAPButton", ann.Name));
        Until("the energy", () => Ben.IsPlaying && Ben.Energy > before);
        // The single row for ann shows that the list has loaded; an empty list would lack the
        // button too.
        Until("the truth about it", () => LookAgain(Ben, "receiveAPButton") && !Ben.CanPress("FriendUI", "receiveAPButton", ann.Name) && Ben.CountRows("FriendUI", (string)ann.Name) == 1);
        // Until accepts any rise, so only this equality tells one gift from two.
        Assert.Equal(before + GameConfig.GetSendAPValue(), (long)Ben.Energy);
    }

    private void ShareGift()
    {
        var (annHad, benHad) = ((long)ann.Has(Diamond), (long)Ben.Has(Diamond));
        Open(ann, ModuleName.GiftBox, "GiftBoxUI");
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdRedPackSendReq);
        Act("the gift", () => ann.Choose("GiftBoxUI", "ownedListButton") && ann.Press("GiftBoxUI", "sendButton"));
        Until("the thanks for sharing", () => ann.IsPlaying && ann.Has(Diamond) > annHad);
        Assert.Equal(1, ann.CountRows("GiftBoxUI", ""));

        // Ben goes on in the ChatUI that Talk opened; nothing here opens it again.
        Ben.Close("FriendUI");
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdRedPackReceiveReq);
        Act("a part of the gift", () => Ben.IsPlaying && Ben.Press("ChatUI", "giftBoxButton", ann.Name));
        Until("the diamonds", () => Ben.IsPlaying && Ben.Has(Diamond) > benHad);
        // The size of the part isn't known beforehand, so it is measured. If Ben goes from 20 to
        // 27, the part is 7: the details must show 7, and after pressing the same gift again he
        // must still have 27.
        var part = (long)Ben.Has(Diamond) - benHad;
        Act("who had a part", () => Ben.Press("ChatUI", "giftBoxButton", ann.Name) && Ben.Reads("GiftBoxDetailUI", $"{part}"));
        Assert.Equal(benHad + part, (long)Ben.Has(Diamond));
    }

    private void OpenMail()
    {
        var before = (long)Ben.Has(Gold);
        Open(Ben, ModuleName.Mail, "MailUI");
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdMailReceiveAllReq);
        Act("the welcome letter", () => Ben.Press("MailUI", "receiveAllButton"));
        Until("the gold", () => Ben.IsPlaying && Ben.Has(Gold) > before);
        var after = (long)Ben.Has(Gold);
        // A second try at the same mail must bring nothing: the gold noted after the first rise is
        // compared again at the end.
        Act("more of it", () => Ben.Press("MailUI", "receiveAllButton"));
        Act("the end of the letter", () => Ben.Press("MailUI", "deleteAllButton"));
        Until("an empty box", () => !Ben.CanPress("MailUI", "receiveAllButton"));
        Assert.Equal(after, (long)Ben.Has(Gold));
    }

    private void LookAtEachOther()
    {
        Open(ann, ModuleName.Rank, "RankUI");
        Open(Ben, ModuleName.Rank, "RankUI");
        // Holds only if the ranking has exactly these two names, ann first, and Ben's game shows
        // the same.
        Until("the same ranking", () => ((string[])ann.Ranking(RankType.UserLevel)).SequenceEqual([(string)ann.Name, (string)Ben.Name])
            && ((string[])ann.Ranking(RankType.UserLevel)).SequenceEqual((string[])Ben.Ranking(RankType.UserLevel)));

        Open(ann, ModuleName.Friend, "FriendUI");
        Act("the friend", () => ann.Press("FriendUI", "avatarButton", Ben.Name));
        Act("a closer look", () => ann.Press("FriendUI", "viewButton"));
        Until("the friend's profile", () => ann.Reads("UserProfileUI", (string)Ben.Name) && ann.Reads("UserProfileUI", $"{Ben.RoleId}"));
    }

    /// <summary>
    /// Each text must be new to the chat, as an earlier line with the same words would end the wait
    /// at once.
    /// </summary>
    private void Say(dynamic person, string text)
    {
        Act($"the words \"{text}\"", () => person.IsPlaying && person.Type("ChatUI", "messageInputField", text) && person.Press("ChatUI", "sendButton"));
        Until($"\"{text}\" in the chat", () => ((string[])person.Heard).Contains(text));
    }

    private void Open(dynamic person, ModuleName feature, string panel) => Act(panel, () =>
    {
        // Asks again on each try, as a broken line may have swallowed the last one, but leaves an
        // open panel as it is.
        if (person.IsPlaying && !person.IsOpen(panel)) person.GoTo((int)feature);
        return person.IsOpen(panel);
    });

    // A list is asked for when its tab is chosen.
    private static bool LookAgain(dynamic person, string tab) =>
        person.IsPlaying && person.Choose("FriendUI", tab == "friendListButton" ? "blackListButton" : "friendListButton") && person.Choose("FriendUI", tab);

    /// <summary>Tries until it can be done, and does it once.</summary>
    private void Act(string what, Func<bool> act)
    {
        // Until checks its condition once more after its loop has ended. Without this flag, a
        // press that succeeded would be made a second time there.
        var isDone = false;
        Until(what, () => isDone = isDone || act());
    }
}
