using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Desktop.Playing;
using Zelk.Objects;
using Zelk.Server.Tests;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Together;

public sealed class TalkTests : PlayTest
{
    private readonly Finger finger = new();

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
        for (var way = 0; way <= 120; way += 20)
        {
            finger.MoveTo(new(middle.X - way, middle.Y));
            Step();
        }
        finger.Lift();
        var delete = TransformUtil.RecursiveFindChild(row, "deleteButton")!.GetComponent<Button>()!;
        Until("the way to delete it", () => delete.IsInteractable);
        delete.Click();
        Until("the end of the talk", static () => Talk == null);
        Whisper("Still there?");
        Until("the next word", static () => Talk != null);
    }

    private void Whisper(string text)
    {
        TableDataSystem.LoadAllTableData();
        var (address, role) = (Server.Address, UserInfoModel.RoleID);
        // The game's main thread would wait for itself.
        Task.Run(async () =>
        {
            using var other = await TestClient.Playing(address, $"|||{text}|b|");
            await other.Gain((4, 5_000));
            Assert.Equal(ErrorCode.NoError, await other.Code(new ChatSendReq
            {
                ChatType = ChatType.PlayerChat, ReceiverId = role, Msg = new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = text },
            }));
        }).GetAwaiter().GetResult();
    }
}
