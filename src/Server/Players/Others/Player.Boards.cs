using Google.Protobuf;

namespace Zelk.Server.Players;

internal sealed partial class Player
{
    private object? occupied;

    /// <summary>Puts something up for everybody to see, together with this request's changes.</summary>
    public void Post(Board board, IMessage content) =>
        outgoing.Add(new Parcel(0, (long)board, content.Descriptor.FullName, content.ToByteArray()));

    /// <summary>
    /// Lets nobody else decide by what is on a board until this request is written. A request has one board at most, so that
    /// two never wait for each other.
    /// </summary>
    public void Occupy(Board board)
    {
        var access = roles.Boards.LockOf(board);
        if (occupied == access)
            return;
        if (occupied != null)
            throw new InvalidOperationException($"Role {roleId} has a board already.");
        Monitor.Enter(access);
        occupied = access;
    }

    private void LeaveBoard()
    {
        if (occupied == null)
            return;
        Monitor.Exit(occupied);
        occupied = null;
    }
}
