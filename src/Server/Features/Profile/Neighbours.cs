using Com.Zelk.Protocol;
using Zelk.Server.Accounts;
using Zelk.Tables;

namespace Zelk.Server.Features.Profile;

/// <summary>The profiles of the game's own people, whom a lonely player finds in the rankings.</summary>
internal static class Neighbours
{
    public static OtherPlayerResp Describe(RankNeighbourTableData row) => new()
    {
        PlayerShowInfo = new UserBaseInfo
        {
            RoleId = row.ID, Name = row.Name, Level = row.Level, HeadId = row.HeadID, HeadFrameId = row.FrameID, Power = row.Power,
            ServerId = LoginService.ServerId,
        },
        Hero = new Hero { Id = row.HeroID, Lv = row.Level },
        Equip = { new ItemEquip { Id = 1, ItemId = row.WeaponID, Count = 1, Level = row.Level, State = 1 } },
    };
}
