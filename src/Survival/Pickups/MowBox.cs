/*
 * Turns a hit on the chest into one pickup, drawn by weight from the list that OnStarted reads.
 * The pickup comes out of the item pool at the chest's place, and the chest then goes back to the
 * same kind of pool under its object's name.
 */
namespace GameFramework;

/// <summary>A chest that any hit breaks, with one thing in it.</summary>
public sealed class MowBox : Component, IHurt
{
    private IDIntValue[] dropArray = [];
    private int totalWeight;

    public void Hurt(int value, float force, bool isCritical)
    {
        if (!IsRunning) return;
        var name = Draw();
        if (name == null || MowManager.Data.GetInstanceFromItemClassName(name) is not { } drop) return;
        drop.Transform.Position = Transform.Position;
        // Does nothing for pickups other than coins, which need the chest's range.
        drop.GetComponent<MowCoin>()?.OnInit(MowCoinDropType.Box);
        MowPuffs.Show(Transform.Position);
        MowManager.Data.RecycleItem(SceneObject.Name, SceneObject);
    }

    protected override void OnStarted()
    {
        dropArray = TableDataSystem.GetConstantItems(Constant.NightBoxes);
        totalWeight = dropArray.Sum(static drop => drop.value);
    }

    private string? Draw()
    {
        // With weights 50, 30 and 20, a draw of 60 isn't below 50 but is below 80, so the second
        // entry wins.
        var drawn = Chance.Range(0, totalWeight);
        var sum = 0;
        foreach (var drop in dropArray)
            if (drawn < (sum += drop.value))
                return drop.id switch
                {
                    1 => nameof(MowHealth),
                    2 => nameof(MowMagnet),
                    3 => nameof(MowBomb),
                    4 => nameof(MowCoin),
                    _ => null,
                };
        // Reached when no sum exceeds the draw, as with an empty list.
        return nameof(MowHealth);
    }
}
