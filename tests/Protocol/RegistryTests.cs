/*
 * Checks the table that links command numbers, message types and replies. One test goes through
 * all commands for completeness and naming, the other looks up single ones, including the cases
 * that have no answer.
 */
using Com.Zelk.Protocol;

namespace Zelk.Protocol.Tests;

public class RegistryTests
{
    /// <summary>The commands whose body is always empty.</summary>
    private static readonly int[] bare =
    [
        1001, 1009, 1010, 1020, 3001, 3036, 3037, 3041, 8011, 18013, 18022, 18024, 18025, 18026, 18029, 18032, 18033,
        18035, 18036, 18038, 18039, 18041, 18042, 24001, 24009, 29009, 31003, 31004,
    ];

    [Fact]
    public void Every_command_has_its_message_and_every_request_its_reply()
    {
        Assert.Equal(448, ProtocolRegistry.All.Count);
        // Compared in ascending order, so a new number has to go to its sorted place in the list.
        Assert.Equal(bare, ProtocolRegistry.All.Where(command => command.MessageType is null).Select(command => (int)command.Number).Order());

        foreach (var request in ProtocolRegistry.All.Where(command => $"{command.Number}".EndsWith("Req")))
        {
            // The reply has the next number and the same name, with Resp in place of Req.
            Assert.Equal(request.Number + 1, request.Reply);
            Assert.Equal($"{request.Number}"[..^3] + "Resp", $"{request.Reply}");
            Assert.False(request.IsPush);
        }
    }

    [Fact]
    public void A_command_is_found_by_number_and_by_message()
    {
        var login = ProtocolRegistry.Find(GameProtocolNumber.CmdLoginReq)!;
        Assert.Equal((typeof(LoginReq), GameProtocolNumber.CmdLoginResp, false), (login.MessageType, login.Reply, login.IsPush));
        // A frame without a body has null as data, which has to parse as an empty message.
        Assert.Equal(new LoginReq(), login.Parse(null));

        Assert.True(ProtocolRegistry.Find(ProtocolRegistry.NumberOf(new CurrencyUpdateNotify()))!.IsPush);
        Assert.Null(ProtocolRegistry.Find((GameProtocolNumber)99999));
        // ItemProtocol is a part of other messages and has no command of its own.
        Assert.Throws<ArgumentException>(() => ProtocolRegistry.NumberOf(new ItemProtocol()));
    }
}
