/*
 * Starts a server on a database file, closes it, spoils the file and starts a server again to see
 * what the players still have. Beside the file the server keeps a second one ending in .copy, and
 * a spoilt file is set aside under the ending .damaged, while server.Repair tells what was done at
 * the start. The nested using statements matter, since they close clients and server before the
 * file is touched. Where a test deletes the copy, the server has to manage with what the file
 * itself still holds. Damage spoils a whole file in a named way, and other tests change single
 * states by SQL.
 */
using System.Data;
using System.Net.WebSockets;
using Com.Zelk.Protocol;
using Microsoft.Data.Sqlite;
using Zelk.Server.Storage;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>What becomes of players whose file is damaged.</summary>
public class DamageTests : StorageTest
{
    /// <summary>
    /// Three servers run in turn on one folder: the first makes the player, the second meets the
    /// damage, and the third shows that the repair has lasted.
    /// </summary>
    [Theory]
    [InlineData("no database")]
    [InlineData("emptied")]
    [InlineData("cut in half")]
    [InlineData("cut in its last page")]
    [InlineData("lost")]
    [InlineData("another schema")]
    [InlineData("a page overwritten")]
    [InlineData("a role overwritten")]
    [InlineData("the way of writing")]
    [InlineData("the rules of tables")]
    [InlineData("its version higher")]
    [InlineData("its version lower")]
    public async Task Players_of_a_damaged_file_go_on_with_the_last_sound_state(string damage)
    {
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        long role;
        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            role = player.RoleId;
        // Both using statements above have ended here, so no server holds the file while it is
        // spoilt.
        Damage(file, damage);

        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
        {
            // The same role number shows that the player was found again and not made anew under
            // the same identity.
            Assert.Equal(role, player.RoleId);
            Assert.NotNull(server.Repair?.RestoredFrom);
        }
        // A lost file leaves nothing to set aside, so this is the one kind of damage without a
        // .damaged file.
        Assert.Equal(damage != "lost", File.Exists(file + ".damaged"));
        using (var server = LocalServer.Start(options))
            Assert.Null(server.Repair);
    }

    [Fact]
    public void Without_a_sound_copy_a_damaged_file_is_kept_aside_and_players_begin_anew()
    {
        var file = Path.Combine(folder, "server.db");
        // The empty ending stands for the database itself, so both it and its copy are spoilt and
        // there is nothing to restore from.
        foreach (var part in (string[])["", ".copy"])
            File.WriteAllText(file + part, "This is no database, but it may be all that is left of somebody's heroes.");
        // The null says that no copy was used, and the second value names where the unreadable
        // file went.
        using (var server = LocalServer.Start(Options with { DataFolder = folder }))
            Assert.Equal(new DataRepair(null, file + ".damaged"), server.Repair);

        // The text has to survive word for word, because the file is moved aside and not replaced
        // by an empty one.
        Assert.StartsWith("This is no database", File.ReadAllText(file + ".damaged"));
    }

    /// <summary>
    /// With a copy, the spoilt state comes from there. Without one, the readable part of the state
    /// is kept. In both cases the other player must not be set back.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_state_that_cannot_be_read_costs_nobody_but_its_player(bool hasCopy)
    {
        const int diamond = 2;
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        (string Identity, long Role)[] players = [("|||a|b|", 0), ("|||c|d|", 0)];
        byte[] copy = [];
        // Each round gives every player 10 diamonds, so the file ends with 20. The copy is taken
        // after the first round and holds 10, which lets the amounts below tell the two sources
        // apart.
        for (var start = 0; start < 2; start++)
        {
            using (var server = LocalServer.Start(options))
                foreach (var (i, (identity, _)) in players.Index())
                {
                    using var player = await TestClient.Playing(server.Address, identity);
                    await player.Gain((diamond, 10));
                    players[i].Role = player.RoleId;
                }
            if (start == 0) copy = File.ReadAllBytes(file + ".copy");
        }
        // The stray byte goes behind the first player's items only. What stands before it is
        // unchanged, so the 20 can still be read if there is no copy.
        Run(file, $"UPDATE states SET state = state || x'FF' WHERE roleId = {players[0].Role} AND name LIKE '%ItemState'");
        // The older copy is put back because the second round may have left a newer one, with
        // which the test could not see where the amount came from.
        if (hasCopy) File.WriteAllBytes(file + ".copy", copy);
        else File.Delete(file + ".copy");

        using (var server = LocalServer.Start(options))
        {
            Assert.Equal((hasCopy, true), (server.Repair!.RestoredFrom != null, server.Repair.IsMended));
            // With a copy the result is 10 and 20: the first player falls back by one round and
            // the second keeps everything. Without a copy it is 20 and 20. Task.WhenAll returns
            // the results in the order of the players, whoever comes in first.
            Assert.Equal([hasCopy ? 10 : 20, 20], await Task.WhenAll(players.Select(async known =>
            {
                using var player = await TestClient.Playing(server.Address, known.Identity);
                Assert.Equal(known.Role, player.RoleId);
                return player.Pushed<UserDataNotify>().CurrencyInfo.First(entry => entry.CurrencyId == diamond).Count;
            })));
        }
        Assert.True(File.Exists(file + ".damaged"));
    }

    // Nothing of it stands before the damage.
    [Theory]
    [InlineData(DayOfWeek.Monday, 7)]
    [InlineData(DayOfWeek.Friday, 1)]
    public async Task Whichever_state_is_lost_its_player_comes_in_when_the_week_is_over(DayOfWeek first, int daysAway)
    {
        // Subtracting two days of the week gives a number: 0 for Monday and 4 for Friday.
        clock.Pass(TimeSpan.FromDays(first - DayOfWeek.Monday));
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        for (var day = 0; day < 2; day++)
        {
            using (var server = LocalServer.Start(options))
            using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
                // Two such days bring feathers when their week is over.
                await player.Ask(new TaskReceiveAwardReq { Id = 1 });
            clock.Pass(TimeSpan.FromDays(1));
        }
        // Counted from the start of the clock, the player returns after 0 + 2 + 7 = 9 days or
        // after 4 + 2 + 1 = 7 days, so a full week has gone by in both cases.
        clock.Pass(TimeSpan.FromDays(daysAway));
        File.Delete(file + ".copy");
        // Every round below starts from these bytes, so that one lost state is tried at a time and
        // no repair carries over into the next round.
        var sound = File.ReadAllBytes(file);
        var lockedOut = new List<string>();
        // Of some only the beginning of an entry is left.
        foreach (var rest in (string[])["x'FFFFFFFF'", "substr(state, 1, 1) || zeroblob(9)"])
            foreach (var state in ReadStates(file))
            {
                File.WriteAllBytes(file, sound);
                Run(file, $"UPDATE states SET state = {rest} WHERE name = '{state}'");
                // A player who is turned away is noted instead of ending the test, so the last
                // assertion names all the states that lock somebody out.
                using (var server = LocalServer.Start(options))
                    try
                    {
                        using var player = await TestClient.Playing(server.Address, "|||a|b|");
                        // Nobody fights without a weapon.
                        Assert.NotEmpty((await player.Bag()).EquipmentWorn);
                        await player.Gain((1010101, 1));
                        // A new piece must not get the number of an old one, even if the state
                        // that was lost is the one the numbers are counted by.
                        Assert.Distinct((await player.Bag()).Equipments.Select(static piece => piece.Id));
                    }
                    catch (WebSocketException)
                    {
                        lockedOut.Add(state);
                    }
                // The server that has just run may have left a copy, from which the next round
                // could be repaired.
                File.Delete(file + ".copy");
            }
        Assert.Equal([], lockedOut);
    }

    // One byte is another one: the worn weapon is of an item that no table knows, a goal of the first days stands there twice, a letter has
    // no header, the furthest stage or a ring is none, the player has no level, or nothing of the profile can be read.
    [Theory]
    [InlineData("PropsPack", "B5D33D", "B5D37D")]
    [InlineData("SevenGoalListNotify", "080C", "080B")]
    [InlineData("MailState", "0A1E0801", "4A1E0801")]
    [InlineData("StageState", "08011001", "08011000")]
    [InlineData("RingInfoNotify", "0865", "086F")]
    [InlineData("ProfileState", "100220", "100020")]
    [InlineData("ProfileState", "0A", "FF")]
    public async Task A_changed_byte_keeps_nobody_outside(string state, string written, string read)
    {
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
        {
            // What the first ring costs, and enough experience for the second level.
            await player.Gain((2101, 5), (4, 10));
            // The ring has to be active before the damage, or the case for RingInfoNotify would
            // have no ring to change.
            Assert.Equal(ErrorCode.NoError, await player.Code(new RingActiveReq { RingId = 101 }));
        }
        // The bytes are exchanged as hexadecimal text, at every place where they occur. Both texts
        // of a pair are equally long, so the state keeps its length and what follows stays in its
        // place. If the text isn't found, nothing changes and the case tests nothing.
        Run(file, $"UPDATE states SET state = unhex(replace(hex(state), '{written}', '{read}')) WHERE name LIKE '%{state}'");
        File.Delete(file + ".copy");
        clock.Pass(TimeSpan.FromDays(1));
        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
        {
            Assert.Single((await player.Bag()).EquipmentWorn);
            Assert.DoesNotContain(player.Pushed<MailInitNotify>().MailHeader, static letter => letter.MailId == 0);
            // In the ProfileState cases the level is gone from the profile, and still the second
            // level is expected.
            Assert.Equal(2, player.Pushed<UserDataNotify>().UserInfo.Level);
            // With what the last day has left.
            Assert.Contains(player.Pushed<MailInitNotify>().MailHeader, static letter => letter.Title == "${109}");
            // This must work even where the furthest stage was changed to none.
            Assert.Equal(ErrorCode.NoError, await player.Code(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1 }));
        }
    }

    [Fact]
    public async Task Letters_and_whispers_keep_numbers_of_their_own_when_their_count_is_lost()
    {
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        // The number of the day is also the number of letters and whispers expected: one on the
        // first day, two on the second. If a new one took the number of an old one, Distinct would
        // leave only one on the second day.
        for (var day = 1; day <= 2; day++)
        {
            using (var server = LocalServer.Start(options))
            using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            using (var friend = await TestClient.Playing(server.Address, "|||c|d|"))
            {
                var heard = await Whisper(friend, player);
                Assert.Equal(day, player.Pushed<MailInitNotify>().MailHeader.Select(static letter => letter.MailId).Distinct().Count());
                Assert.Equal(day, heard.Select(static message => message.MsgInsId).Distinct().Count());
            }
            clock.Pass(TimeSpan.FromMinutes(1));
            // Without this the server could fetch the lost counts from the copy.
            File.Delete(file + ".copy");
            // The count stands behind the letters, and behind it that the player was welcomed: another such letter comes.
            Run(file, "UPDATE states SET state = substr(state, 1, length(state) - 4) || x'FF' WHERE name LIKE '%MailState'");
            // Who has only listened has nothing behind the count of the whispers.
            Run(file, "UPDATE states SET state = substr(state, 1, length(state) - 2) || x'FF' WHERE name LIKE '%ChatState'");
        }
    }

    [Fact]
    public async Task A_talk_with_nobody_keeps_no_whisper_away()
    {
        var options = Options with { DataFolder = folder };
        for (var day = 1; day <= 2; day++)
        {
            using (var server = LocalServer.Start(options))
            using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            using (var friend = await TestClient.Playing(server.Address, "|||c|d|"))
            {
                // One whisper is expected on the second day too, so the earlier one need not
                // outlive the damage, but the new one has to arrive.
                Assert.Single(await Whisper(friend, player));
                var channels = await player.Ask<ChatChannelResp>(new ChatChannelReq());
                // The talk must be listed under the friend's role, and no second one with a
                // partner who does not exist may stand beside it.
                Assert.Equal(friend.RoleId, Assert.Single(channels.Channels, static channel => channel.ChatType == ChatType.PlayerChat).ChannelId);
            }
            // Only one byte is exchanged: bytes 1 and 2 stay, and the rest goes on from byte 4,
            // since substr counts from 1.
            clock.Pass(TimeSpan.FromMinutes(1));
            // The third byte says that a partner follows.
            Run(Path.Combine(folder, "server.db"), "UPDATE states SET state = substr(state, 1, 2) || x'4A' || substr(state, 4) WHERE name LIKE '%ChatState'");
        }
    }

    /// <summary>
    /// In the first case the rows remain but are empty, in the second they are gone. The table of
    /// roles isn't touched by either.
    /// </summary>
    [Theory]
    [InlineData("UPDATE states SET state = x''")]
    [InlineData("DELETE FROM states")]
    public async Task Who_has_lost_everything_comes_in_by_the_same_name(string damage)
    {
        var options = Options with { DataFolder = folder };
        var file = Path.Combine(folder, "server.db");
        string name;
        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            name = player.Pushed<UserDataNotify>().UserInfo.Name;
        clock.Pass(TimeSpan.FromDays(1));
        File.Delete(file + ".copy");
        Run(file, damage);
        // Assert.Single also shows that the returning player was not entered a second time beside
        // the old entry.
        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            Assert.Equal((name, name), (player.Pushed<UserDataNotify>().UserInfo.Name, Assert.Single(server.KnownPlayers).Name));
    }

    [Fact]
    public async Task What_all_players_read_keeps_nobody_out_when_it_is_damaged()
    {
        var options = Options with { DataFolder = folder };
        using (var server = LocalServer.Start(options))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            await player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        // The player is the first who has come so far.
        Run(Path.Combine(folder, "server.db"), "UPDATE parcels SET body = x'FFFFFFFF'");
        // There is nothing to compare: the test fails if joining throws. The first identity is
        // known from before, the second is new, so both ways in are tried.
        using (var server = LocalServer.Start(options))
            foreach (var identity in (string[])["|||a|b|", "|||c|d|"])
                using (await TestClient.Playing(server.Address, identity))
                {
                }
    }

    /// <returns>All that the other has heard from them.</returns>
    private static async Task<IReadOnlyList<ChatProtocal>> Whisper(TestClient from, TestClient to)
    {
        var words = new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = "psst" };
        await from.Ask(new ChatSendReq { ChatType = ChatType.PlayerChat, ReceiverId = to.RoleId, Msg = words });
        // The receiver finds a private talk under the role of the partner, so the channel is the
        // sender's number and not their own.
        return (await to.Ask<ChatHistoryResp>(new ChatHistoryReq { ChatType = ChatType.PlayerChat, ChannelId = from.RoleId })).Messages;
    }

    private static List<string> ReadStates(string file)
    {
        // Without pooling, closing the connection lets go of the file, which the caller overwrites
        // right after. For the same reason the names are collected into a list before returning.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT name FROM states";
        using var rows = command.ExecuteReader();
        return [.. rows.Cast<IDataRecord>().Select(static row => row.GetString(0))];
    }

    /// <summary>
    /// The file must exist and be closed, as it is read whole before the kind of damage is chosen.
    /// An unknown name changes nothing, and the calling test would then fail for want of a repair.
    /// </summary>
    private static void Damage(string file, string how)
    {
        var bytes = File.ReadAllBytes(file);
        switch (how)
        {
            case "no database": File.WriteAllText(file, "This is no database."); break;
            case "emptied": File.WriteAllBytes(file, []); break;
            case "cut in half": File.WriteAllBytes(file, bytes[..(bytes.Length / 2)]); break;
            // SQLite files consist of whole pages, so 100 missing bytes leave the last one
            // incomplete.
            case "cut in its last page": File.WriteAllBytes(file, bytes[..^100]); break;
            case "lost": File.Delete(file); break;
            // The file remains a valid database, and only a look at its schema shows that roles is
            // now a view.
            case "another schema": Run(file, "DROP TABLE roles; CREATE VIEW roles AS SELECT 1 AS name"); break;
            case "a page overwritten":
                // 4096 bytes are the last page at SQLite's usual page size. A shorter file would
                // make AsSpan throw.
                bytes.AsSpan(bytes.Length - 4096).Fill(0x5A);
                File.WriteAllBytes(file, bytes);
                break;
            // The places are those of the SQLite header. Byte 18 is the write version, byte 47 the
            // lowest byte of the schema format, and bytes 60 to 63 hold the user version, highest
            // byte first. Thus 90 in byte 62 counts as 90 * 256 = 23,040, while byte 63 is only
            // the lowest part.
            case "the way of writing": Change(18, 90); break;
            case "the rules of tables": Change(47, 90); break;
            case "its version higher": Change(62, 90); break;
            case "its version lower": Change(63, 1); break;
            case "a role overwritten": Run(file, "UPDATE states SET state = x'FFFFFFFF'"); break;
        }

        void Change(int place, byte value)
        {
            bytes[place] = value;
            File.WriteAllBytes(file, bytes);
        }
    }
}
