using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Unlocking;

/// <summary>What the client keeps of its own here: stories, unlocked features and the tutorial, one text each.</summary>
internal sealed class ClientData : Feature
{
    private const int LongestText = 1024 * 1024;

    // The unlocked features wait for a text; one without entries lets them begin.
    private static readonly Dictionary<ClientDataType, string> firstTexts = new()
    {
        [ClientDataType.Dialog] = "",
        [ClientDataType.ModuleUnlock] = """{"itemList":[]}""",
        [ClientDataType.Guide] = "",
    };

    public override void Prepare(Player player)
    {
        var kept = player.State<ClientDataUpdateNotify>().ClientData;
        if (kept.Count == 0)
            kept.AddRange(firstTexts.Select(text => new ClientDataProtocol { DataType = text.Key, Data = text.Value }));
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<ClientDataUpdateNotify>()];

    [Answers(GameProtocolNumber.CmdClientDataUpdateReq)]
    public static Answer Store(Player player, ClientDataUpdateReq request)
    {
        foreach (var sent in request.ClientData)
        {
            var kept = player.State<ClientDataUpdateNotify>().ClientData.FirstOrDefault(kept => kept.DataType == sent.DataType);
            if (kept == null || sent.Data.Length > LongestText)
                return ErrorCode.RequestParamError;
            kept.Data = sent.Data;
        }
        return ErrorCode.NoError;
    }
}
