/*
 * Measures both directions of the network format with one large message. FillBag builds the bag
 * and encodes it once, which gives Decode its input; Encode writes the same bag anew at each call.
 * Decode covers both taking the frame apart and parsing the message in it.
 */
using BenchmarkDotNet.Attributes;
using Com.Zelk.Protocol;
using Zelk.Protocol;

namespace Zelk.Benchmarks;

/// <summary>Writes and reads the largest message of a login: the reply with a bag of 500 items.</summary>
[MemoryDiagnoser]
public class ProtocolBenchmarks
{
    private readonly NetworkMessageTool tool = new();
    /// <summary>
    /// The number must be registered, since both directions use the command that is found here.
    /// </summary>
    private readonly ProtocolCommand command = ProtocolRegistry.Find(GameProtocolNumber.CmdPropsPackResp)!;
    private PropsPackResp bag = new();
    private byte[] frame = [];

    [GlobalSetup]
    public void FillBag()
    {
        var pack = new PropsPack();
        // Stuffs get the ids 1 to 250 and equipment 1001 to 1250, so no id occurs twice.
        for (var i = 1; i <= 250; i++)
        {
            pack.Stuffs.Add(new ItemStuff { Id = i, ItemId = 30000 + i, Count = i * 100 });
            pack.Equipments.Add(new ItemEquip
            {
                Id = 1000 + i,
                ItemId = 1010100 + i,
                Count = 1,
                Level = i,
                WashRefineAddAttr = { new ItemAttribute { Id = 9, Val = 2500 }, new ItemAttribute { Id = 10, Val = 700 } },
            });
        }

        bag = new PropsPackResp { Pack = pack };
        frame = Encode();
    }

    [Benchmark]
    public byte[] Encode() => NetworkMessageTool.Encode(command.Number, 1, bag);

    [Benchmark]
    public object? Decode()
    {
        // One whole message goes in, so the first frame that comes out is the one to parse.
        tool.Decode(frame, out var frames);
        return command.Parse(frames[0].data);
    }
}
