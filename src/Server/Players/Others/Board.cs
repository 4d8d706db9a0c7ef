namespace Zelk.Server.Players;

/// <summary>The boards there are. Their numbers are kept and never change.</summary>
internal enum Board : long
{
    WorldChat = -1,
    SharedGifts = -2,
    TakenGifts = -3,
    Champions = -4,
}
