/*
 * Shows rewards with icons cloned from one template and kept for reuse. Both public Show methods
 * turn their records into pairs of ID and count for the private one, which makes missing icons,
 * fills those needed and hides the rest.
 */
using Com.Zelk.Protocol;
using Zelk.Templates;

namespace GameFramework;

/// <summary>Rewards side by side.</summary>
public sealed class RewardIcons : Component
{
    private readonly List<PropsRewardItem> icons = [];

    [Authored] private SceneObject? itemTemplate;

    /// <summary>More are not shown.</summary>
    [Authored] private int most = 5;

    [Authored] private float iconSize = 88;

    /// <summary>Asked at each tap; false when the tap did something else than to explain the item.</summary>
    public event PropsBasicItem.ClickFilter? Event_OnItemClick;

    public void Show(IEnumerable<IDCount> rewards, ReceiveAwardStatus status = ReceiveAwardStatus.Init) =>
        Show([.. rewards.Select(static reward => (reward.id, (long)reward.count))], status);

    public void Show(IEnumerable<IDIntValue> rewards, ReceiveAwardStatus status = ReceiveAwardStatus.Init) =>
        Show([.. rewards.Select(static reward => (reward.id, (long)reward.value))], status);

    private void Show(IReadOnlyList<(int ID, long Count)> rewards, ReceiveAwardStatus status)
    {
        var count = Math.Min(rewards.Count, most);
        while (icons.Count < count)
            icons.Add(Make());
        // Runs over the icons, not the rewards: three rewards after five fill icons 0 to 2 and
        // hide 3 and 4.
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].SceneObject.SetActive(i < count);
            if (i < count) icons[i].Data = new PropsRewardData(rewards[i].ID, rewards[i].Count) { status = status };
        }
    }

    private PropsRewardItem Make()
    {
        var icon = itemTemplate!.Clone(Transform).GetComponent<PropsRewardItem>()!;
        icon.SetTransSize(new(iconSize, iconSize));
        // The event is read at the tap, so listeners may join after the icon was made. Without one
        // the answer is true.
        icon.Event_OnItemClick += item => Event_OnItemClick?.Invoke(item) ?? true;
        return icon;
    }
}
