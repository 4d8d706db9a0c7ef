/*
 * Puts a spoiling proxy between the client and the server; the first read of Proxy or Address
 * creates it for Server.Address.
 */
using GameFramework;

namespace Zelk.Client.Tests;

/// <summary>A game whose answers a test can spoil on their way.</summary>
public abstract class SpoilingTest : PlayTest
{
    private SpoilingProxy? proxy;

    protected SpoilingProxy Proxy => proxy ??= new(Server.Address);

    protected override Uri Address => Proxy.Address;

    protected override bool IsAnswerComing => Pace.IsAnswerComing(
        NetworkSystem.IsWaiting ? Proxy.Withholds(NetworkSystem.AwaitedNumber) : Proxy.HasSpoilt, Proxy.WithheldCalls);

    public override void Dispose()
    {
        base.Dispose();
        // The field stays null when no address was read.
        proxy?.Dispose();
        GC.SuppressFinalize(this);
    }
}
