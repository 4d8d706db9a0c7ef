using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The talents of the survival mode by level: which are locked, can be learnt, or count in every run.</summary>
public static class MowTalentModel
{
    /// <summary>The state of a talent that counts.</summary>
    public const int Active = 2;

    static MowTalentModel() => Statics.Register(typeof(MowTalentModel), CurrentMowTalentLevelDataDict.Clear, isOfAccount: true);

    public static event Action? Event_MowTalentRequestEnd;

    /// <summary>Each level's talents keep their order: the last one multiplies the others.</summary>
    public static Dictionary<int, OrderedDictionary<int, MowTalentData>> CurrentMowTalentLevelDataDict { get; } = [];

    public static void OnMowTanlentRequest() => NetworkSystem.Send(GameProtocolNumber.CmdMowTalentReq, null, static data =>
    {
        if (data.isSucceed) Take(data.Message<MowTalentResp>());
    });

    /// <summary>Shows all talents as locked until the server has said more.</summary>
    public static void InitMowTalentTableData()
    {
        if (CurrentMowTalentLevelDataDict.Count > 0) return;
        foreach (var row in TableDataSystem.GetAllMowTalentTableData())
        {
            if (!CurrentMowTalentLevelDataDict.TryGetValue(row.Level, out var level)) CurrentMowTalentLevelDataDict[row.Level] = level = [];
            level[row.ID] = new MowTalentData { Id = row.ID };
        }
    }

    /// <summary>Takes over the talents that learning one has changed.</summary>
    public static void ActiveMowTalentData(MowTalentActiveResp resp)
    {
        foreach (var level in resp.TalentLevelDatas)
            foreach (var talent in level.TalentDatas)
                if (CurrentMowTalentLevelDataDict.TryGetValue(level.Level, out var known) && known.TryGetValue(talent.Id, out var stored))
                    stored.State = talent.State;
    }

    /// <summary>Whether the level's last talent multiplies the others.</summary>
    public static bool IsSpecialActive(OrderedDictionary<int, MowTalentData> level) => level.Count > 0 && level.GetAt(level.Count - 1).Value.State == Active;

    internal static void Take(MowTalentResp reply)
    {
        foreach (var level in reply.TalentLevelDatas)
        {
            var talents = new OrderedDictionary<int, MowTalentData>();
            foreach (var talent in level.TalentDatas)
                talents[talent.Id] = talent;
            CurrentMowTalentLevelDataDict[level.Level] = talents;
        }
        Event_MowTalentRequestEnd.Raise();
    }
}
