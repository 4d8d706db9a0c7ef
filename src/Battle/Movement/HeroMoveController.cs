namespace GameFramework;


/// <summary>Moves the hero with the stick, and has it roll on a swipe.</summary>
public sealed class HeroMoveController : MoveController
{
    public bool IsMoveJoyTouched { get; private set; }

    public void RegisterJoyEvent() { }

    public void RemoveJoyEvent() { }

    public void RollStart(Vector3 direction) { }

    public void RollEnd() => IsMoveJoyTouched = false;
}
