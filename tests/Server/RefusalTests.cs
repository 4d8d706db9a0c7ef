using System.Net.WebSockets;
using System.Text.Json;
using Com.Zelk.Protocol;
using Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class RefusalTests : ServerTest
{
    private readonly string bundles = Directory.CreateTempSubdirectory().FullName;

    private protected override LocalServerOptions Options => base.Options with { BundleFolder = bundles, AllowsDeveloperCommands = false };

    public static TheoryData<string, int> Cases => new()
    {
        { "a wrong token", (int)ErrorCode.UserNoLogin },
        { "a request before the login", (int)ErrorCode.UserNoLogin },
        { "a role for another account", (int)ErrorCode.UserNoLogin },
        { "a hero that no role begins with", (int)ErrorCode.CreationHeroNotInConfig },
        { "a body that is no message", (int)ErrorCode.RequestParamError },
        { "a developer's command", (int)ErrorCode.GmNotOpen },
        { "another role's order", (int)ErrorCode.UserNoLogin },
        { "an invented receipt", (int)ErrorCode.RechargeError },
        { "a receipt sent again", (int)ErrorCode.RechargeError },
        { "a path in a file name", 400 },
        { "a path in a file name, disguised", 400 },
        { "a page of another site", 403 },
        { "another name of this machine", 403 },
        { "a feature that opens later", (int)ErrorCode.FunctionNotOpen },
        { "a difficulty that opens later", (int)ErrorCode.ChapterModeLock },
        { "much talk before the login", (int)WebSocketCloseStatus.MessageTooBig },
        { "a frame of 20 MB", (int)WebSocketCloseStatus.MessageTooBig },
        { "a frame that says it has 100 MB", (int)WebSocketCloseStatus.MessageTooBig },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public async Task Refused(string what, int code)
    {
        var player = await Player();
        var stranger = Client("stranger");
        await stranger.SignIn();
        Assert.Equal(code, await Try(what, player, stranger));
        await player.Listen();
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(bundles, recursive: true);
    }

    private static async Task<int> Try(string what, TestClient player, TestClient stranger)
    {
        switch (what)
        {
            case "a wrong token":
                await stranger.Connect();
                return (await stranger.Ask(new LoginReq { Uuid = player.Uuid, Token = stranger.Token })).responseCode;
            case "a request before the login":
                await stranger.Connect();
                return (await stranger.Ask(GameProtocolNumber.CmdPropsPackReq)).responseCode;
            case "a role for another account":
                await stranger.Connect();
                await stranger.Ask<LoginResp>(new LoginReq { Uuid = stranger.Uuid, Token = stranger.Token });
                return (await stranger.Ask(player.NewRole())).responseCode;
            case "a hero that no role begins with":
                await stranger.Connect();
                await stranger.Ask<LoginResp>(new LoginReq { Uuid = stranger.Uuid, Token = stranger.Token });
                var wish = stranger.NewRole();
                wish.HeroId = 1002;
                return (await stranger.Ask(wish)).responseCode;
            case "a body that is no message":
                await player.SendRaw([0, 0, 0, 17, 0, 0, 0x17, 0x73, 0, 0, 0, 3, 0, 0, 0, 0, 0xFF]);
                await player.Listen();
                return player.LastRefusal;
            case "a developer's command":
                return (await player.Ask(new GMCommandReq { Command = "item gain 2 100" })).responseCode;
            case "another role's order":
                await stranger.EnterGame();
                var theirs = new { userid = $"{player.RoleId}", orderid = await Order(player), rechargetoken = stranger.Login!.RechargeToken };
                return Code(await stranger.Post("/order/fail", theirs));
            case "an invented receipt":
                return await Verify(player, await Order(player), "paid, honestly");
            case "a receipt sent again":
                var order = await Order(player);
                var paid = await player.Post("/store/pay", new { orderid = order, rechargetoken = player.Login!.RechargeToken });
                var receipt = paid.GetProperty("data").GetProperty("text").GetString()!;
                Assert.Equal(0, await Verify(player, order, receipt));
                return await Verify(player, order, receipt);
            case "a path in a file name":
                return (int)(await player.Get("/files/Linux/AssetBundle/..%2F..%2Fserver.db")).StatusCode;
            case "a path in a file name, disguised":
                return (int)(await player.Get("/files/Linux/AssetBundle/..%5Cserver.db")).StatusCode;
            case "a page of another site":
                return await player.StatusWith("Origin", "http://localhost:1234");
            case "another name of this machine":
                return await player.StatusWith("Host", "example.com");
            case "a feature that opens later":
                return (await player.Ask(new EquipForgeReq { Id = (await player.Bag()).EquipmentWorn[0] })).responseCode;
            case "a difficulty that opens later":
                return (await player.Ask(new StartBattleReq { Mode = BattleMode.Abyss, Stage = 1, SubStage = 1 })).responseCode;
            case "much talk before the login":
                await stranger.Connect();
                var talk = NetworkMessageTool.Encode(GameProtocolNumber.CmdHeartBeatReq, 1, new LoginReq { Userid = new string('x', 1000) });
                for (var i = 0; i < 100; i++)
                    await stranger.SendRaw(talk);
                await stranger.ListenToTheEnd();
                return (int)stranger.CloseStatus!;
            case "a frame of 20 MB":
                await stranger.Connect();
                await stranger.SendRaw(new byte[20 * 1024 * 1024]);
                await stranger.ListenToTheEnd();
                return (int)stranger.CloseStatus!;
            default:
                await stranger.Connect();
                var header = new byte[NetworkMessageHeader.HEADER_LENGTH];
                new NetworkMessageHeader(100 * 1024 * 1024, (int)GameProtocolNumber.CmdPropsPackReq, 1, 0).WriteTo(header);
                await stranger.SendRaw(header);
                await stranger.ListenToTheEnd();
                return (int)stranger.CloseStatus!;
        }
    }

    private static async Task<string> Order(TestClient player)
    {
        var created = await player.Post("/order/create", new
        {
            userid = $"{player.RoleId}", productid = "coins.60", shopitemid = 1, rechargetoken = player.Login!.RechargeToken,
        });
        return created.GetProperty("data").GetProperty("orderid").GetString()!;
    }

    private static async Task<int> Verify(TestClient player, string orderid, string receipt) =>
        Code(await player.Post("/order/verifyReceipt", new
        {
            orderid, userid = $"{player.RoleId}", receipt, rechargetoken = player.Login!.RechargeToken,
        }));

    private static int Code(JsonElement answer) => answer.GetProperty("code").GetInt32();
}
