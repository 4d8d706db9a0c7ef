/*
 * Checks the generated protobuf messages against fixed bytes, reads number lists in both
 * encodings, and makes sure that credentials stay out of log texts. The first two work on chosen
 * messages, the last walks through all message types of the assembly by reflection.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Protocol.Tests;

public class MessageTests
{
    /// <summary>
    /// Each message with its bytes in hex. 08 is field 1 as a varint, and 1006 = 7 * 128 + 110
    /// becomes EE 07, low bits first. Zeros are not written at all. A negative 64-bit number takes
    /// ten bytes, long.MaxValue nine.
    /// </summary>
    public static TheoryData<IMessage, string> Wire => new()
    {
        { new HeroLvUpReq { Id = 1006 }, "08EE07" },
        { new HeroBoxOpenReq { HeroBoxId = 1001, IsFree = true }, "08E9071001" },
        { new EquipCombineReq { CombType = 1 }, "0801" },
        { new BattlePassRewardReq { Id = 12, Type = 3 }, "080C1003" },
        { new CoinDoubleResp { RewardInfo = { new CoinDoubleRewardInfo_Proto { CoinCount = 500, CoinDouble = 150 } } }, "0A0608F403109601" },
        // Fields whose number isn't their place.
        { new BattlePassQuestGroupUpdateNotify { QuestGroup = new() { GroupId = 2 } }, "1A020802" },
        { new HeroBoxUpdateNotify { HeroBox = new() { HeroBoxId = 1001, OpenCount = 25, FreeOpenCount = 1, ExtraDropOpenCount = 5, ReceiveIds = { 10, 30 } } }, "120D08E9071019180120052A020A1E" },
        // Nothing but zeros.
        { new BattlePlayerHpReq { Hp = 0 }, "" },
        { new MailDelAllReq(), "" },
        // 64 bits.
        { new RecordPlayerPowerReq { Power = long.MaxValue }, "08FFFFFFFFFFFFFFFF7F" },
        { new PetAdvanceCostReq { Uid = -1 }, "08FFFFFFFFFFFFFFFFFF01" },
    };

    [Theory]
    [MemberData(nameof(Wire))]
    public void A_message_has_the_bytes_that_its_peers_expect(IMessage message, string bytes)
    {
        Assert.Equal(bytes, Convert.ToHexString(message.ToByteArray()));
        // Reading the bytes back must give an equal message, so a field can't be lost in just one
        // direction.
        Assert.Equal(message, MessageParsers.Of(message.GetType()).ParseFrom(Convert.FromHexString(bytes)));
    }

    /// <summary>
    /// The same list as one packed block, as three single fields, and as a mix of both. A reader
    /// has to accept all three.
    /// </summary>
    [Theory]
    [InlineData("0A03010203")]
    [InlineData("080108020803")]
    [InlineData("08010A020203")]
    public void A_list_of_numbers_is_read_packed_or_not(string bytes) =>
        Assert.Equal([1L, 2, 3], MailDelNotify.Parser.ParseFrom(Convert.FromHexString(bytes)).MailId);

    [Fact]
    public void No_message_shows_its_credentials_in_a_log()
    {
        const string secret = "do not show";
        var carriers = 0;
        foreach (var type in typeof(LoginReq).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(IMessage))))
        {
            var message = (IMessage)Activator.CreateInstance(type)!;
            // Picked by field name, so a credential under a new name has to be added here.
            var fields = message.Descriptor.Fields.InFieldNumberOrder()
                .Where(field => field.Name is "token" or "password" or "rechargeToken" or "userid" or "deviceId").ToList();
            fields.ForEach(field => field.Accessor.SetValue(message, secret));

            Assert.DoesNotContain(secret, message.ToString());
            // The secret is hidden in the text alone. The field keeps it, or it would not reach
            // the server.
            Assert.All(fields, field => Assert.Equal(secret, field.Accessor.GetValue(message)));
            carriers += fields.Count > 0 ? 1 : 0;
        }

        // Without this count the test would also pass if the names matched no field.
        Assert.Equal(4, carriers);
        // Other fields stay readable in the same text.
        Assert.Contains("1.2.3", new LoginReq { ClientVersion = "1.2.3", Token = secret }.ToString());
    }
}
