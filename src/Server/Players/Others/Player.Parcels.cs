using Com.Zelk.Protocol;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Zelk.Server.Features;

namespace Zelk.Server.Players;

// What players do to each other. Each changes in their own turn only, so that nobody waits for anybody.
internal sealed partial class Player
{
    private readonly List<Parcel> outgoing = [];
    private readonly HashSet<long> refusedParcels = [];
    private volatile bool hasParcels = true;

    /// <summary>
    /// Sends another player something that the <see cref="ReceivesAttribute"/> method for it unpacks in their own turn: at
    /// once, or before their next login. It is kept together with this request's changes, and unpacked exactly once.
    /// </summary>
    /// <returns>False when there is no such role.</returns>
    public bool SendParcel(long toRoleId, IMessage content)
    {
        if (!roles.Exists(toRoleId))
            return false;
        outgoing.Add(new Parcel(0, toRoleId, content.Descriptor.FullName, content.ToByteArray()));
        return true;
    }

    /// <summary>Says that something has been sent, from any thread.</summary>
    public void AnnounceParcel()
    {
        hasParcels = true;
        if (Connection != null)
            ThreadPool.QueueUserWorkItem(static player => player.ReceiveParcels(), this, preferLocal: false);
    }

    private void ReceiveParcels()
    {
        lock (access)
            TakeParcels();
    }

    private void TakeParcels()
    {
        if (!hasParcels)
            return;
        hasParcels = false;
        try
        {
            foreach (var parcel in roles.ParcelsFor(roleId))
                if (!refusedParcels.Contains(parcel.Id))
                    Unpack(parcel);
        }
        catch (Exception exception)
        {
            hasParcels = true;
            Log($"Can't take parcels now: {exception.Message}");
        }
    }

    // One that can't be unpacked waits for a server that can, and holds up nobody.
    private void Unpack(Parcel parcel)
    {
        try
        {
            Run(_ =>
            {
                FeatureCatalogue.Receive(this, parcel);
                return ErrorCode.NoError;
            }, parcel.Id);
            SendPushes();
        }
        // What the database says lies around the parcel, as a full disk, and passes.
        catch (Exception exception) when (exception is not SqliteException)
        {
            refusedParcels.Add(parcel.Id);
            Log($"Can't take parcel {parcel.Id}, {parcel.Kind}: {exception}");
        }
    }
}
