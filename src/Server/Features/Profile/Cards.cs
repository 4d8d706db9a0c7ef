using Com.Zelk.Protocol;

namespace Zelk.Server.Features.Profile;

/// <summary>What stands beside a player's name wherever others meet them.</summary>
internal static class Cards
{
    public static UserHeadShowInfo ToCard(this UserBaseInfo profile) => new()
    {
        Name = profile.Name, Level = profile.Level, HeadId = profile.HeadId, HeadFrameId = profile.HeadFrameId,
        Power = profile.Power, RoleId = profile.RoleId,
    };
}
