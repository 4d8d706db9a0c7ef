using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Pets are still to come: what a server says of them is heard, and changes nothing.</summary>
internal sealed class PetsFeature : GameFeature
{
    public override void Register() => OnPush<PetListNotify>(static _ => { });
}
