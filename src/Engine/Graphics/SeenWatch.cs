using Zelk.Objects;

namespace Zelk.Graphics;

/// <summary>Tells when its object comes into the picture of any camera and when it leaves all of them.</summary>
/// <remarks>Without a camera nothing changes.</remarks>
public sealed class SeenWatch : Component
{
    /// <summary>How far the object reaches.</summary>
    [Authored] public float Radius { get; set; } = 0.5f;

    public bool IsSeen { get; private set; }

    public event Action<bool>? Changed;

    protected override void OnLateUpdate()
    {
        var cameras = All<Camera>.Running;
        var (isSeen, looks) = (false, false);
        for (var i = 0; i < cameras.Count && !isSeen; i++)
        {
            if (!cameras[i].Sees(SceneObject)) continue;
            looks = true;
            isSeen = new ViewVolume(cameras[i]).Touches(Transform.Position, Radius);
        }
        if (!looks || isSeen == IsSeen) return;
        IsSeen = isSeen;
        Changed?.Invoke(isSeen);
    }
}
