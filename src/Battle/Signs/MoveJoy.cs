namespace GameFramework;


/// <summary>The stick that steers the hero. Keys steer it too.</summary>
public sealed class MoveJoy : BindableBehaviour
{
    static MoveJoy() => Statics.Register(typeof(MoveJoy), static () => { });

    /// <summary>Every frame while it is held; the direction on the ground, of length 1.</summary>
    public static event Action<Vector3>? OnTouchDragging;

    public static event Action<Vector3>? OnTouchEnd;

    public static event Action<Vector3>? OnQuickSwipe;

    internal static void RaiseDragging(Vector3 direction) => OnTouchDragging.Raise(direction);

    internal static void RaiseEnd(Vector3 direction) => OnTouchEnd.Raise(direction);

    internal static void RaiseSwipe(Vector3 direction) => OnQuickSwipe.Raise(direction);
}
