/*
 * Checks how NetworkMessageTool encodes frames and puts them together again from pieces of a byte
 * stream. The shared frames are encoded once and joined into a stream, which Receive feeds to a
 * new decoder in different cuts. The decoder keeps unfinished bytes between calls, so other tests
 * check that a broken length stops it and that Reset clears both the rest and the fault.
 */
using System.Buffers.Binary;
using Com.Zelk.Protocol;

namespace Zelk.Protocol.Tests;

public class FrameTests
{
    private static readonly byte[] heartbeat = NetworkMessageTool.Encode(GameProtocolNumber.CmdHeartBeatReq, 7);

    /// <summary>
    /// The body is longer than the 16 bytes of a header, so cuts can leave more than a header's
    /// worth waiting.
    /// </summary>
    private static readonly byte[] login = NetworkMessageTool.Encode(
        GameProtocolNumber.CmdLoginReq, 1, new LoginReq { Userid = "a name longer than a header" });

    private static readonly byte[] refusal = NetworkMessageTool.Encode(
        GameProtocolNumber.CmdHeroLvUpResp, 3, new HeroLvUpResp { Level = 2 }, ErrorCode.HeroNoGet);

    private static readonly byte[] stream = [.. login, .. heartbeat, .. refusal, .. login];

    [Fact]
    public void A_frame_is_a_big_endian_header_and_the_body()
    {
        // Four numbers of four bytes: length, command, sequence number and error code. The length
        // includes the header, so an empty body gives 16 and the two bytes of the refusal give 18.
        Assert.Equal("00000010000003E90000000700000000", Convert.ToHexString(heartbeat));
        Assert.Equal("00000012000017740000000300000BB91002", Convert.ToHexString(refusal));
    }

    [Fact]
    public void Frames_arrive_in_order_however_they_are_cut()
    {
        Receive([stream]);
        // One byte per message, then each possible cut into two.
        Receive([.. stream.Select(one => new[] { one })]);
        for (var at = 1; at < stream.Length; at++)
            Receive([stream[..at], stream[at..]]);
    }

    private static void Receive(byte[][] messages)
    {
        var tool = new NetworkMessageTool();
        var arrived = new List<NetworkMessageData>();
        // The heartbeat brings a body whose last bytes were still waiting.
        foreach (var message in messages.Append(heartbeat))
        {
            Assert.True(tool.Decode(message, out var frames));
            arrived.AddRange(frames);
        }

        // The refusal fails because of its error code, yet it still brings its body. A frame
        // without a body has null as data, not an empty array.
        Assert.Equal(
            [(1004, 1, true), (1001, 7, true), (6004, 3, false), (1004, 1, true), (1001, 7, true)],
            arrived.Select(frame => ((int)frame.cmd, frame.sequenceNumber, frame.isSucceed)));
        Assert.Equal([login[16..], null, refusal[16..], login[16..], null], arrived.Select(frame => frame.data));
    }

    /// <summary>
    /// A length below the 16 bytes of the header or above the maximum can't be a frame. 15 and
    /// MaxFrameLength + 1 are the nearest wrong values.
    /// </summary>
    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(0)]
    [InlineData(15)]
    [InlineData(NetworkMessageTool.MaxFrameLength + 1)]
    [InlineData(int.MaxValue)]
    public void An_impossible_length_ends_the_connection_after_the_frames_before_it(int length)
    {
        // Copied, because the length is overwritten and the other tests share the heartbeat.
        var broken = heartbeat.ToArray();
        BinaryPrimitives.WriteInt32BigEndian(broken, length);
        var tool = new NetworkMessageTool();

        // False reports the fault, but the login decoded before it is still handed out.
        Assert.False(tool.Decode([.. login, .. broken], out var frames));
        Assert.Equal(GameProtocolNumber.CmdLoginReq, Assert.Single(frames).cmd);
        Assert.Contains($"{length}", tool.Fault);

        // After a fault the start of the next frame is unknown, so even a good frame is refused
        // until Reset.
        Assert.False(tool.Decode(heartbeat, out frames));
        Assert.Empty(frames);

        tool.Reset();
        Assert.True(tool.Decode(heartbeat, out frames));
        Assert.Single(frames);
    }

    /// <summary>
    /// 5 bytes end inside the header, 20 end four bytes into the body.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    public void A_new_connection_starts_without_the_rest_of_the_old_one(int received)
    {
        var tool = new NetworkMessageTool();
        tool.Decode(login.AsSpan(0, received), out _);

        tool.Reset();
        Assert.True(tool.Decode(heartbeat, out var frames));
        Assert.Equal(GameProtocolNumber.CmdHeartBeatReq, Assert.Single(frames).cmd);
    }
}
