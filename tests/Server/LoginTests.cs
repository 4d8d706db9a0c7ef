/*
 * Walks a client from sign-in to the lobby and checks what the server pushes and answers on the
 * way. SignIn comes first, then EnterGame, then ReachLobby, which reads the pushes the entry left
 * in client.Pushes before it sends the requests of wayToTheLobby. That array also feeds Steps, so
 * a request added to it is both asked on the way and tried as a place where the connection breaks.
 * The password test leaves the lobby aside and works on accounts over HTTP.
 */
using Com.Zelk.Protocol;
using Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class LoginTests : ServerTest
{
    // What a client asks between the user data and the lobby, in its order.
    private static readonly GameProtocolNumber[] wayToTheLobby =
    [
        GameProtocolNumber.CmdRecordPlayerPowerReq, GameProtocolNumber.CmdCurrentChapterReq, GameProtocolNumber.CmdShopItemsReq,
        GameProtocolNumber.CmdShopWarItemsReq, GameProtocolNumber.CmdRankListReq, GameProtocolNumber.CmdChampionInfoReq,
        GameProtocolNumber.CmdAllRewardChapterReq, GameProtocolNumber.CmdUncompletedBattleReq, GameProtocolNumber.CmdPropsPackReq,
        GameProtocolNumber.CmdFriendInfoListReq, GameProtocolNumber.CmdChatChannelReq,
    ];

    /// <summary>
    /// Thirteen cases: the two requests of the entry itself, then the eleven of wayToTheLobby.
    /// </summary>
    public static TheoryData<GameProtocolNumber> Steps =>
        [GameProtocolNumber.CmdLoginReq, GameProtocolNumber.CmdCreateRoleReq, .. wayToTheLobby];

    [Fact]
    public async Task A_new_player_reaches_the_lobby_and_finds_the_same_role_later()
    {
        var client = Client();
        var examined = (await client.Post("/kesmirot/login/examine/check")).GetProperty("data");
        // GetProperty throws when the name is missing, so the raw text "null" proves that the
        // field is sent and holds a JSON null.
        Assert.Equal("null", examined.GetProperty("hotpatch").GetRawText());

        await client.SignIn();
        await client.EnterGame();
        // The login answer still says role 0 for a new account. After the second entry the same
        // field has to carry the role that was made in between.
        Assert.Equal(0, client.Login!.RoleId);
        await ReachLobby(client);
        var profile = client.Pushed<UserDataNotify>().UserInfo;
        Assert.Equal((1, 5001, 5101, "Mossfox"), (profile.Level, profile.HeadId, profile.HeadFrameId, profile.Name));
        Assert.Equal(60, client.Pushed<UserDataNotify>().Energy.Count);

        var list = await client.Post("/kesmirot/account/server_account_info", new { userId = client.UserId, platForm = "Guest" });
        var server = Assert.Single(list.GetProperty("data").GetProperty("accountAndServerInfoOutputVoList").EnumerateArray());
        Assert.True(server.GetProperty("serverInfoVo").GetProperty("newServer").GetBoolean());
        Assert.Equal(client.RoleId, server.GetProperty("userInfoVo").GetProperty("roleId").GetInt64());

        await client.SignIn();
        await client.EnterGame();
        Assert.Equal(client.RoleId, client.Login.RoleId);
        await ReachLobby(client);
    }

    [Theory]
    [MemberData(nameof(Steps))]
    public async Task A_login_that_was_cut_anywhere_succeeds_the_next_time(GameProtocolNumber step)
    {
        var client = Client();
        await client.SignIn();
        // The cut is set after SignIn, so that it strikes in EnterGame or ReachLobby. Both run
        // inside the lambda because the step may lie in either. Nothing here takes the cut back
        // before the second attempt.
        Server.Switches.CutAt(step);
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            await client.EnterGame();
            await ReachLobby(client);
        });

        await client.SignIn();
        await client.EnterGame(isRelogin: true);
        await ReachLobby(client);
    }

    [Fact]
    public async Task A_password_leads_to_the_account_and_a_bound_identity_too()
    {
        var client = await Player();
        var password = client.Login!.Password;
        Assert.Equal(1, await Code("login/get_token_by_password", new { uuid = $"{client.Uuid}", password = password + "x" }));
        Assert.Equal(0, await Code("login/get_token_by_password", new { uuid = $"{client.Uuid}", password }));

        // A wrong password is refused with code 1 even for an identity nobody has yet. Bind can't
        // be used here, as it reads the data as a boolean.
        Assert.Equal(1, await Code("account/bind", new { uuid = $"{client.Uuid}", platForm = "google", password = "guess" }));
        // This player takes the identity first, so binding it to another account yields false.
        // Binding "google" twice yields true both times.
        await Player("somebody else");
        Assert.False(await Bind("somebody else"));
        Assert.True(await Bind("google"));
        Assert.True(await Bind("google"));
        var other = Client("google");
        await other.SignIn();
        Assert.Equal(client.Uuid, other.Uuid);

        async Task<int> Code(string call, object data) =>
            (await client.Post("/kesmirot/" + call, data)).GetProperty("code").GetInt32();
        async Task<bool> Bind(string platForm) =>
            (await client.Post("/kesmirot/account/bind", new { uuid = $"{client.Uuid}", platForm, password })).GetProperty("data").GetBoolean();
    }

    /// <summary>
    /// Needs an EnterGame just before it and a player without progress, since it expects stage 1
    /// and a single piece of equipment.
    /// </summary>
    private static async Task ReachLobby(TestClient client)
    {
        var pushes = client.Pushes.ConvertAll(ProtocolRegistry.NumberOf);
        var userData = pushes.IndexOf(GameProtocolNumber.CmdUserDataNotify);
        Assert.Equal(GameProtocolNumber.CmdClientDataUpdateNotify, pushes[0]);
        // A push that is missing has index -1 and falls below the range. If the user data is
        // missing, the upper bound is -1 and no index fits.
        Assert.InRange(pushes.IndexOf(GameProtocolNumber.CmdHeroInfoNotify), 0, userData);
        Assert.InRange(pushes.IndexOf(GameProtocolNumber.CmdRingInfoNotify), 0, userData);
        Assert.InRange(pushes.IndexOf(GameProtocolNumber.CmdHeadAndFrameNotify), 0, userData);
        // No kind of push may come twice. The first test comes here twice with one client, so the
        // list must hold the pushes of the latest entry alone.
        Assert.Equal(pushes.Distinct(), pushes);

        foreach (var request in wayToTheLobby)
            switch (request)
            {
                case GameProtocolNumber.CmdCurrentChapterReq:
                    foreach (var mode in (int[])[1, 2, 3])
                    {
                        var position = await client.Ask<CurrentChapterResp>(new CurrentChapterReq { Mode = mode });
                        Assert.Equal((mode, 1, 1), (position.Mode, position.Stage, position.SubStage));
                    }
                    break;
                case GameProtocolNumber.CmdRankListReq:
                    Assert.Equal(4, (await client.Ask<RankListResp>(new RankListReq { RankId = 4 })).Rank.RankId);
                    break;
                case GameProtocolNumber.CmdUncompletedBattleReq:
                    Assert.Null((await client.Ask<UncompletedBattleResp>(request)).Data);
                    break;
                case GameProtocolNumber.CmdPropsPackReq:
                    var pack = (await client.Ask<PropsPackResp>(request)).Pack;
                    var bow = Assert.Single(pack.Equipments);
                    // The one worn id must be that of the one piece owned.
                    Assert.Equal((1010101, 1, bow.Id), (bow.ItemId, bow.State, Assert.Single(pack.EquipmentWorn)));
                    Assert.Equal(48, pack.InlayGems.Count);
                    break;
                case GameProtocolNumber.CmdChatChannelReq:
                    Assert.Single((await client.Ask<ChatChannelResp>(request)).Channels);
                    break;
                default:
                    Assert.True((await client.Ask(request)).isSucceed, $"{request}");
                    break;
            }
    }
}
