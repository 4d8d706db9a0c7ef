/*
 * Checks how a chat channel's row writes the time of its latest message: the hour alone for today,
 * with the date before that. The server's clock is set apart from the local one to show which of
 * them counts.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Game.Tests.Lobby;
using Zelk.Objects;
using Zelk.Templates;
using Zelk.Texts;

namespace Zelk.Game.Tests.Chat;

public sealed class ChannelTests : LobbyTest
{
    private const int HourOfSeconds = 3600;

    [Fact]
    public void The_list_tells_the_time_by_the_players_clock_in_summer_too()
    {
        var noon = new DateTimeOffset(new DateTime(2030, 7, 1, 12, 0, 0, DateTimeKind.Local));
        // The server's offset is an hour short of the local one, so using it would show 11:00 at
        // noon.
        TimerSystem.ResetSeverTimestamp(noon.ToUnixTimeMilliseconds(), (int)noon.Offset.TotalSeconds - HourOfSeconds);
        var row = AssetSystem.Load<ChatChannelItem>("ChatChannel")!.Clone(GameNode.TipsDynamicUIContainer);
        // From noon, 11.5 hours back is 00:30 of the same day, and 12.5 hours back is 23:30 of the
        // day before.
        Assert.Equal(["12:00", "00:30", "2030-06-30 23:30"], new[] { 0, -11.5, -12.5 }.Select(hours =>
        {
            row.Data = new(0, ChatType.ServerChat, null) { LatestMessage = new() { timestamp = noon.AddHours(hours).ToUnixTimeMilliseconds() } };
            return row.SceneObject.FindInTree("timeText")!.GetComponent<Label>()!.Text;
        }));
    }
}
