/*
 * Counts the time down by the frame's delta and ends once none is left; zero ends on the first
 * update.
 */
namespace GameFramework;

/// <summary>Stays for some seconds.</summary>
public sealed class ActionMoveIdle(float stayTime) : ActionBase
{
    private float left = stayTime;

    public void SetStayTime(float time) => left = time;

    protected override void OnInit()
    {
    }

    protected override void OnUpdate()
    {
        left -= Updater.delta;
        if (left <= 0) End();
    }
}
