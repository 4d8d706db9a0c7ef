/*
 * Checks that what the server has confirmed survives its death, and that it starts properly on
 * files in various conditions. Some tests run the server as a process of its own, since only that
 * can be killed without an orderly end; StartProcess launches it and finds its address. The others
 * start LocalServer within the test and prepare or change the files between two starts. All starts
 * of a test share one data folder, which is how one run sees what the previous one left.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Runtime.ExceptionServices;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Zelk.Server.Features.Stages;
using Zelk.Server.Storage;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class KeepingTests : StorageTest
{
    [Fact]
    public async Task A_killed_server_has_kept_every_change_that_it_confirmed()
    {
        foreach (var table in TableCatalogue.All)
            File.WriteAllText(Path.Combine(folder, table.Name + ".json"), TestRows.Read(table.Name));

        // The last change that was answered and the last that was sent. They differ by at most one
        // change, so the next run must find one of the two.
        var confirmed = "";
        var sent = "";
        for (var run = 0; run < 3; run++)
        {
            using var process = StartProcess(out var address, "--tables", folder);
            try
            {
                using var player = await TestClient.Playing(address, "|||a|b|");
                // The last request may have been written when the server died, but not answered.
                Assert.Contains(player.Pushed<ClientDataUpdateNotify>().ClientData[0].Data, (string[])[confirmed, sent]);

                for (var i = 0; ; i++)
                {
                    // Somewhere in what follows the server dies.
                    if (i == 20)
                        _ = Task.Run(process.Kill);
                    // Noted before the request goes out, and confirmed only after the reply. In
                    // any other order, a kill in between would make a correct server look wrong.
                    sent = $"run {run}, change {i}";
                    await player.Ask<ClientDataUpdateResp>(new ClientDataUpdateReq
                    {
                        ClientData = { new ClientDataProtocol { DataType = ClientDataType.Dialog, Data = sent } },
                    });
                    confirmed = sent;
                }
            }
            catch (WebSocketException)
            {
                // The server is dead, as it should be.
            }
            finally
            {
                // Needed as well when a check failed before the server was killed. Waiting for the
                // exit makes sure that the next run finds the folder free.
                process.Kill();
                await process.WaitForExitAsync();
            }
        }
        // The last run, too, must have had at least one change answered; otherwise the loop would
        // have proved little.
        Assert.StartsWith("run 2", confirmed);
    }

    [Theory]
    [InlineData("server.lock")]
    [InlineData("server.db")]
    public void Whoever_reads_a_file_for_a_moment_keeps_no_server_from_starting(string name)
    {
        // Creates the files, so that there is something to hold.
        using (LocalServer.Start(Options with { DataFolder = folder })) { }
        var held = new FileStream(Path.Combine(folder, name), FileMode.Open, FileAccess.Read, FileShare.None);
        // The event is raised as soon as an exception is thrown, before anybody catches it. So the
        // file is released just when the server has run into it, and the server has to try again
        // to succeed.
        AppDomain.CurrentDomain.FirstChanceException += LetGo;
        try
        {
            using var server = LocalServer.Start(Options with { DataFolder = folder });
            // A file that was merely busy must not be taken for a damaged one.
            Assert.Null(server.Repair);
        }
        finally
        {
            // The event belongs to the whole process and would otherwise go on calling this
            // handler in other tests.
            AppDomain.CurrentDomain.FirstChanceException -= LetGo;
        }

        void LetGo(object? sender, FirstChanceExceptionEventArgs fault)
        {
            // Other tests may throw at the same time, so only a message with the path of this file
            // counts.
            if (fault.Exception.Message.Contains(held.Name)) held.Dispose();
        }
    }

    [Fact]
    public async Task Players_who_change_each_other_at_once_lose_nothing_when_the_server_is_killed()
    {
        const int item = 12;
        foreach (var table in TableCatalogue.All)
            File.WriteAllText(Path.Combine(folder, table.Name + ".json"), TestRows.Read(table.Name));

        // Both are indexed by the giver. What player i finds in the bag was therefore given by 1 -
        // i.
        long[] confirmed = [0, 0], sent = [0, 0];
        for (var run = 0; run < 4; run++)
        {
            using var process = StartProcess(out var address, "--tables", folder, "--developer");
            TestClient[] players = [await TestClient.Playing(address, "|||a|b|"), await TestClient.Playing(address, "|||c|d|")];
            try
            {
                // What a player gave last may have been written when the server died, but not answered.
                foreach (var (i, player) in players.Index())
                {
                    var arrived = (await player.Bag()).Stuffs.Sum(stack => stack.Count);
                    // With 6 gifts confirmed and 7 sent, 6 or 7 may have arrived. Fewer would be a
                    // loss, more a gift that came twice.
                    Assert.InRange(arrived, confirmed[1 - i], sent[1 - i]);
                    // What really arrived becomes the new starting point, which settles the doubt
                    // about the last gift before the next run.
                    confirmed[1 - i] = sent[1 - i] = arrived;
                }
                // The fourth run only checks what the third one left.
                if (run < 3)
                    await Task.WhenAll(players.Select((_, i) => Give(i)));
            }
            finally
            {
                foreach (var player in players)
                    player.Dispose();
                process.Kill();
                await process.WaitForExitAsync();
            }

            async Task Give(int giver)
            {
                try
                {
                    while (true)
                    {
                        sent[giver]++;
                        await players[giver].Ask<GMCommandResp>(new GMCommandReq { Command = $"item send {players[1 - giver].RoleId} {item} 1" });
                        confirmed[giver]++;
                        // Waits until both have passed 5, then 10, then 15 gifts, so that the kill
                        // falls while both are giving. It may be asked for more than once, until
                        // the line breaks.
                        if (confirmed.Min() > 5 * (run + 1))
                            _ = Task.Run(process.Kill);
                    }
                }
                catch (WebSocketException)
                {
                    // The server is dead, as it should be.
                }
            }
        }
        // Guards against a test that passes because nothing was given.
        Assert.True(confirmed.Min() > 5, "The players gave each other nothing.");
    }

    [Fact]
    public async Task A_role_from_before_features_kept_messages_of_their_own_plays_on()
    {
        var file = Path.Combine(folder, "server.db");
        var whole = new MemoryStream();
        // Leaving this block flushes the coded bytes into the memory stream, so it has to end
        // before they are turned into hex.
        using (var output = new CodedOutputStream(whole, leaveOpen: true))
        {
            Write(1, new UserBaseInfo { Name = "Elder", Level = 3, RoleId = 100001 });
            output.WriteTag(7, WireFormat.WireType.Varint);
            output.WriteInt32(20000);
            // 70 gold, as an entry of the amounts.
            output.WriteTag(10, WireFormat.WireType.LengthDelimited);
            output.WriteBytes(ByteString.CopyFrom(8, 1, 16, 70));
            Write(20, new HeroInfoNotify { CurHeroId = 1001, Hero = { new Hero { Id = 1001, Lv = 2 } } });
            Write(30, new StagePosition { Mode = 1, Stage = 1, SubStage = 2, MaxChapterId = 3 });

            // A message within a message is written as a tag followed by its length and content,
            // just like a field of the one large state.
            void Write(int field, IMessage message)
            {
                output.WriteTag(field, WireFormat.WireType.LengthDelimited);
                output.WriteMessage(message);
            }
        }
        Run(file, $"""
            CREATE TABLE accounts (uuid INTEGER PRIMARY KEY, banned INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE identities (userId TEXT PRIMARY KEY, uuid INTEGER NOT NULL) WITHOUT ROWID;
            CREATE TABLE roles (roleId INTEGER PRIMARY KEY, uuid INTEGER NOT NULL UNIQUE, name TEXT NOT NULL, state BLOB NOT NULL);
            INSERT INTO accounts VALUES (1000001, 0);
            INSERT INTO identities VALUES ('|||a|b|', 1000001);
            INSERT INTO roles VALUES (100001, 1000001, 'Elder', x'{Convert.ToHexString(whole.ToArray())}');
            """);

        // The first start has to convert the old database, the second reads what the first has
        // written. Both must show the same player.
        for (var start = 0; start < 2; start++)
        {
            using var server = LocalServer.Start(Options with { DataFolder = folder });
            using var player = await TestClient.Playing(server.Address, "|||a|b|");
            var data = player.Pushed<UserDataNotify>();
            Assert.Equal(("Elder", 3, 70), (data.UserInfo.Name, data.UserInfo.Level, data.CurrencyInfo[0].Count));
            Assert.Equal((1001, 2), (player.Pushed<HeroInfoNotify>().CurHeroId, player.Pushed<HeroInfoNotify>().Hero[0].Lv));
            // Nobody counted yet when the first sub-stage was won.
            Assert.Equal(101, player.Pushed<MainTaskNotify>().Progress);
        }
        // The old database stays beside the converted one.
        Assert.True(File.Exists(file + ".before-update"));
    }

    [Fact]
    public void A_database_of_a_newer_game_is_left_alone()
    {
        var options = Options with { DataFolder = folder };
        LocalServer.Start(options).Dispose();
        // It has made a copy, too.
        foreach (var file in (string[])["server.db", "server.db.copy"])
            Run(Path.Combine(folder, file), "PRAGMA user_version = 1000");
        // Assert.Throws takes exactly this type and no derived one, so the folder being taken
        // would not pass for this refusal.
        Assert.Contains("newer version", Assert.Throws<IOException>(() => LocalServer.Start(options)).Message);
    }

    [Fact]
    public void Two_servers_never_share_their_roles()
    {
        var options = Options with { DataFolder = folder };
        using (LocalServer.Start(options))
            Assert.Throws<DataFolderTakenException>(() => LocalServer.Start(options));
        // The refused start must leave no claim on the folder: once the first server is gone, a
        // new one can begin.
        LocalServer.Start(options).Dispose();
    }

    [Fact]
    public void A_server_that_cannot_open_its_file_lets_go_of_it()
    {
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        // A folder in the place of the file makes opening the database fail after the start has
        // begun.
        Directory.CreateDirectory(file);
        Assert.Throws<SqliteException>(() => LocalServer.Start(options));

        Directory.Delete(file);
        // Would fail if the broken start still held the data folder.
        LocalServer.Start(options).Dispose();
    }

    [Fact]
    public async Task The_games_own_tables_let_a_new_player_begin()
    {
        // No tables are named here, so the server uses its own. The checks therefore ask only for
        // sensible ranges, not for exact figures.
        using var process = StartProcess(out var address);
        try
        {
            using var player = await TestClient.Playing(address, "|||a|b|");
            Assert.Single((await player.Bag()).EquipmentWorn);
            Assert.InRange(player.Pushed<UserDataNotify>().Energy.Count, 1, int.MaxValue);
            foreach (var mode in (int[])[1, 2, 3])
                Assert.InRange((await player.Ask<CurrentChapterResp>(new CurrentChapterReq { Mode = mode })).MaxChapterId, 1, int.MaxValue);
            await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1 });
        }
        finally
        {
            process.Kill();
            await process.WaitForExitAsync();
        }
    }

    /// <summary>
    /// Returns once the server has told its address. The caller owns the process and has to kill
    /// it, as disposing of it does not end it.
    /// </summary>
    private Process StartProcess(out Uri address, params string[] options)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Zelk.Server.dll");
        // Port 0 lets the system choose a free one, so tests can run side by side; the real port
        // is known only from the output.
        var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--port", "0", "--data", folder, .. options])
        {
            RedirectStandardOutput = true,
        })!;
        string? line;
        while ((line = process.StandardOutput.ReadLine()) != null && !line.StartsWith("Listening"))
        {
        }
        // The address is the third word of the line, and the full stop that ends the sentence is
        // cut off.
        address = new Uri(line!.Split(' ')[2].TrimEnd('.'));
        return process;
    }
}
