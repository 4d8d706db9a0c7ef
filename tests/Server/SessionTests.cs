using System.Net.WebSockets;
using Com.Zelk.Protocol;
using Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class SessionTests : ServerTest
{
    private const int Banned = 1;
    private const int Elsewhere = 2;
    private const int Kicked = 3;

    [Fact]
    public async Task Whoever_is_sent_away_hears_why_before_the_line_ends()
    {
        var player = await Player();
        Server.Kick(player.Uuid);
        await player.ListenToTheEnd();
        Assert.Equal(Kicked, player.Pushed<LogoutNotify>().Type);

        await player.EnterGame();
        var elsewhere = Client();
        elsewhere.DeviceId = "another";
        await elsewhere.SignIn();
        await elsewhere.EnterGame();
        await player.ListenToTheEnd();
        Assert.Equal(Elsewhere, player.Pushed<LogoutNotify>().Type);

        Server.Ban(player.Uuid);
        await elsewhere.ListenToTheEnd();
        Assert.Equal(Banned, elsewhere.Pushed<LogoutNotify>().Type);
        await Assert.ThrowsAnyAsync<Exception>(() => elsewhere.EnterGame());
        Server.Pardon(player.Uuid);
        await elsewhere.EnterGame();
    }

    [Fact]
    public async Task A_client_that_comes_back_replaces_its_own_dead_line_silently()
    {
        var dead = await Player();
        var back = Client();
        await back.SignIn();
        await back.EnterGame(isRelogin: true);
        await dead.ListenToTheEnd();
        Assert.DoesNotContain(dead.Pushes, push => push is LogoutNotify);
        Assert.NotNull(back.Pushed<UserDataNotify>().UserInfo);
    }

    [Fact]
    public async Task Two_minutes_of_silence_end_the_line_and_energy_comes_back_meanwhile()
    {
        var player = await Player();
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1, Hp = 100 });
        await player.Listen();
        Assert.Equal(55, player.Pushed<ItemEnergyUpdateNotify>().Energy.Count);

        clock.PassInSilence(TimeSpan.FromMinutes(11));
        await player.ListenToTheEnd();
        Assert.IsType<HeartBeatNotify>(player.Pushes[^1]);
        await player.EnterGame();
        Assert.Equal(57, player.Pushed<UserDataNotify>().Energy.Count);
    }

    [Fact]
    public async Task Whoever_asks_and_never_listens_is_cut_off()
    {
        var player = await Player();
        await player.Ask(new ClientDataUpdateReq
        {
            ClientData = { new ClientDataProtocol { DataType = ClientDataType.Dialog, Data = new string('x', 1024 * 1024) } },
        });
        var login = new LoginReq { Uuid = player.Uuid, Userid = player.UserId, Token = player.Token };
        var frame = NetworkMessageTool.Encode(GameProtocolNumber.CmdLoginReq, 1, login);
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(20));
            while (!patience.IsCancellationRequested)
                await player.SendRaw(frame);
        });
    }

    [Fact]
    public async Task A_game_can_end_its_server_from_its_main_thread()
    {
        var player = await Player();
        var main = new Thread(() =>
        {
            // What is posted here runs only when the thread has time for it.
            SynchronizationContext.SetSynchronizationContext(new BusyThread());
            Server.Dispose();
        });
        main.Start();
        Assert.True(main.Join(TimeSpan.FromSeconds(10)));
        await player.ListenToTheEnd();
    }

    [Fact]
    public async Task A_server_ends_at_once_while_players_still_come_in()
    {
        using var end = new CancellationTokenSource();
        var address = new Uri($"ws://{Server.Address.Authority}/websocket");
        var comers = Enumerable.Range(0, 8).Select(_ => Task.Run(ComeIn)).ToArray();
        await Task.Delay(100);
        var ending = Task.Run(Server.Dispose);
        Assert.Same(ending, await Task.WhenAny(ending, Task.Delay(TimeSpan.FromSeconds(10))));
        await end.CancelAsync();
        await Task.WhenAll(comers);

        async Task ComeIn()
        {
            var sockets = new List<ClientWebSocket>();
            while (!end.IsCancellationRequested)
                try
                {
                    sockets.Add(new ClientWebSocket());
                    await sockets[^1].ConnectAsync(address, end.Token);
                }
                catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
                {
                    // The server is gone, as it should be.
                }
            sockets.ForEach(socket => socket.Dispose());
        }
    }

    [Fact]
    public async Task Amounts_arrive_before_the_reply_unless_an_answer_asks_otherwise()
    {
        var player = await Player();
        Type[] all = [typeof(CurrencyUpdateNotify), typeof(ItemEnergyUpdateNotify), typeof(ShowGainItemsNotify)];
        Assert.Equal(all, await PushesBeforeReplyTo(TrialFeature.Gain));
        Assert.Equal([all[0], all[2]], await PushesBeforeReplyTo(TrialFeature.GainWithoutPushOfEnergy));
        Assert.Equal([], await PushesBeforeReplyTo(TrialFeature.GainBeforePushes));
        await player.Listen();
        Assert.Equal(all, player.Pushes.Select(push => push.GetType()));

        async Task<IEnumerable<Type>> PushesBeforeReplyTo(GameProtocolNumber request)
        {
            player.Pushes.Clear();
            await player.Ask(request);
            return player.Pushes.Select(push => push.GetType());
        }
    }

    [Fact]
    public async Task Whoever_is_there_at_midnight_hears_of_the_new_day_without_asking()
    {
        clock.Pass(TimeSpan.FromHours(12) - TimeSpan.FromSeconds(30));
        var player = await Player();
        await player.Ask<OpenTalentBoxResp>(new OpenTalentBoxReq { IsFree = true });
        player.Pushes.Clear();
        clock.Pass(TimeSpan.FromMinutes(1));
        await player.Hear<DailyMovieWeekNotify>();
        await player.Listen();
        Assert.Equal(2, player.Pushed<DailyMovieWeekNotify>().CurrentDayNum);
        Assert.Equal(0, player.Pushed<TalentAwardPoolNotify>().FreeCount);
        Assert.Contains(player.Pushes, push => push is ItemEnergyUpdateNotify);
        Assert.Contains(player.Pushes, push => push is RingBoxNotify);
    }

    [Fact]
    public async Task A_clock_that_is_set_back_costs_nobody_their_energy()
    {
        var player = await Player();
        clock.Pass(TimeSpan.FromDays(365));
        await player.EnterGame();
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1, Hp = 100 });
        clock.Pass(TimeSpan.FromDays(-365));
        await player.EnterGame();
        clock.Pass(TimeSpan.FromMinutes(5));
        await player.EnterGame();
        Assert.Equal(56, player.Pushed<UserDataNotify>().Energy.Count);
    }

    [Fact]
    public async Task A_refused_request_changes_nothing()
    {
        var player = await Player();
        await player.Gain((12, 3));
        Assert.Equal(ErrorCode.HeroLvPassUserLv, await player.Code(new HeroLvUpReq { Id = 1006 }));
        await player.Gain((4, 10));
        Assert.Equal(ErrorCode.CostCoinNotEnough, await player.Code(new HeroLvUpReq { Id = 1006 }));
        Assert.Equal(3, Assert.Single((await player.Bag()).Stuffs).Count);
    }

    private sealed class BusyThread : SynchronizationContext
    {
        public override void Post(SendOrPostCallback work, object? state)
        {
        }
    }
}
