/*
 * Tests the chat of the running game with other players who are played by TestClient. Whisper and
 * Meet run such a client on the thread pool and block until it is done; the game then learns of
 * the messages while Until lets it run. Restart stops the server, lets its saved files be
 * exchanged and takes the game through the login again. The results are read from ChatModel,
 * RedDotManager and the labels and rows on the screen.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Desktop.Playing;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Server.Tests;
using Zelk.Tables;
using Zelk.Texts;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Together;

public sealed class TalkTests : PlayTest
{
    private readonly Finger finger = new();

    /// <summary>
    /// Looks anew at each use and is null while no talk is listed, so the tests can wait for the
    /// row both to appear and to go.
    /// </summary>
    private static ChatChannelItem? Talk => All<ChatChannelItem>.Running.FirstOrDefault(static row => row.Data?.type == ChatType.PlayerChat);

    [Fact]
    public void A_talk_is_swiped_away_and_comes_back_with_the_next_word()
    {
        PlayAsGuest();
        NetworkSystem.Send(new GMCommandReq { Command = "item gain 4 5000" });
        Until("the chat", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Chat));
        Whisper("Psst!");
        UISystem.Show<ChatUI>();
        Press<ChatUI>("channelButton");
        Until("the talk", static () => Talk != null);

        var row = (RectTransform)Talk!.Transform;
        var middle = row.ToWorldPoint(new(row.Rect.Center, 0));
        // Seven positions from 0 to 120 to the left, with a step after each, so that the game sees
        // a drag and not a jump.
        for (var way = 0; way <= 120; way += 20)
        {
            finger.MoveTo(new(middle.X - way, middle.Y));
            Step();
        }
        finger.Lift();
        var delete = TransformUtil.RecursiveFindChild(row, "deleteButton")!.GetComponent<Button>()!;
        // The button belongs to the row all along, but can be pressed only after the swipe has
        // uncovered it.
        Until("the way to delete it", () => delete.IsInteractable);
        delete.Click();
        Until("the end of the talk", static () => Talk == null);
        Whisper("Still there?");
        Until("the next word", static () => Talk != null);
    }

    [Fact]
    public void A_whisper_stays_lit_until_it_is_read_and_the_answer_stands_in_a_line()
    {
        PlayAsGuest();
        Earn("item gain 4 5000");
        Whisper("Psst!");
        Until("the badge", static () => RedDotManager.IsValid(RedDotDefine.ChatTalks));
        var partner = ChatModel.ChannelList.Single(static channel => channel.type == ChatType.PlayerChat).userInfo!;
        UISystem.Show<ChatUI>();
        // Opening the chat must not put out the badge; only switching to the talk itself does.
        Assert.True(RedDotManager.IsValid(RedDotDefine.ChatTalks));
        ChatModel.SwitchToPrivateChannel(partner.RoleId, partner.Name);
        Assert.False(RedDotManager.IsValid(RedDotDefine.ChatTalks));

        // Nobody has talked with the game's other player yet: the server lists that talk only after the first word.
        ChatModel.SwitchToPrivateChannel(Meet("Quiet"), "Quiet");
        // Kept to compare with: the first word makes the server list the talk, and the game then
        // swaps this channel for the server's.
        var begun = ChatModel.CurrentChannel;
        ChatModel.SendMessage("I'm the first to speak");
        Until("the server's talk", () => ChatModel.CurrentChannel != begun && ChatModel.MessageList.Count == 1);
        Step();
        var words = All<Label>.Running.Single(static label => label.Text == "I'm the first to speak" && label.SceneObject.Name == "messageText" && label.Wrap);
        // The label may wrap, so its text stands in one line only if it is at least as wide as the
        // text would like to be.
        Assert.True(words.Rect.Width >= words.PreferredWidth);
    }

    [Fact]
    public void Talk_goes_on_where_the_server_was_set_back()
    {
        PlayAsGuest();
        Earn("item gain 4 5000");
        Say("one");
        var (kept, folder) = (DataFolder.File("kept"), DataFolder.File("server"));
        // Keeps the server's state after "one". The next restart puts it back, so the server
        // forgets "two" and the game has to drop it as well.
        Restart(() => Copy(folder, kept));
        Say("two");
        Restart(() => Copy(kept, folder));
        Say("three");
        Until("what the server knows", static () => ChatModel.MessageList.Select(static message => message.textContent).SequenceEqual(["one", "three"]));

        // Others may have spoken there first, under the same numbers.
        Restart(() => Copy(kept, folder), () =>
        {
            Whisper("four", ChatType.ServerChat);
            Whisper("five", ChatType.ServerChat);
        });
        Until("all of it", static () => ChatModel.MessageList.Select(static message => message.textContent).SequenceEqual(["one", "four", "five"]));
    }

    private static void Copy(string from, string to)
    {
        // The target is cleared first, so that no file of a later state survives. Only files
        // directly in the folder are copied.
        if (Directory.Exists(to)) Directory.Delete(to, recursive: true);
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    private void Restart(Action meanwhile, Action? beforeLogin = null)
    {
        StopServer();
        // Files are exchanged only while the server is stopped, so that it neither writes to them
        // nor holds the old state in memory.
        meanwhile();
        StartServerAgain();
        beforeLogin?.Invoke();
        Start();
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby", static () => IsInLobby);
    }

    // The server wants a pause between two messages.
    private void Say(string text)
    {
        // One request at a time and at least a second between two. If a try at 5.0 is refused, the
        // callback clears isAsking and the next one goes out at 6.0 or later.
        var (isSaid, isAsking, next) = (false, false, 0f);
        Until(text, () =>
        {
            if (!isSaid && !isAsking && Clock.UnscaledTime >= next)
            {
                next = Clock.UnscaledTime + 1;
                isAsking = ChatModel.SendMessage(text, data => (isSaid, isAsking) = (data.isSucceed, false));
            }
            // Success alone isn't enough: the text must also have arrived in the game's own list.
            return isSaid && ChatModel.MessageList.Any(message => message.textContent == text);
        });
    }

    private long Meet(string name)
    {
        var address = Server.Address;
        return Task.Run(async () =>
        {
            using var other = await TestClient.Playing(address, $"|||{name}|b|");
            return other.RoleId;
        }).GetAwaiter().GetResult();
    }

    private void Whisper(string text, ChatType to = ChatType.PlayerChat)
    {
        TableDataSystem.LoadAllTableData();
        // Read here, before the work moves to another thread.
        var (address, role) = (Server.Address, UserInfoModel.RoleID);
        // The game's main thread would wait for itself.
        Task.Run(async () =>
        {
            // The text is part of the identity too, so different texts come from different
            // players.
            using var other = await TestClient.Playing(address, $"|||{text}|b|");
            await other.Gain((4, 5_000));
            // A failed check in the task is thrown again by GetResult and so fails the test.
            Assert.Equal(ErrorCode.NoError, await other.Code(new ChatSendReq
            {
                ChatType = to, ReceiverId = role, Msg = new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = text },
            }));
        }).GetAwaiter().GetResult();
    }
}
