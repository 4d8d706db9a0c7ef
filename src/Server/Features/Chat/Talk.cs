using Com.Zelk.Protocol;

namespace Zelk.Server.Features.Chat;

/// <summary>Has always a partner, also where damage has taken them.</summary>
internal sealed partial class Talk
{
    partial void OnConstruction() => Partner = new UserHeadShowInfo();
}
