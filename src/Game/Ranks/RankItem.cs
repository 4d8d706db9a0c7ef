/*
 * Fills a card's slots from a ranking's list and passes taps on through an event; the slots are
 * found once, on creation, and reused by each Refresh.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>A ranking as a card with its first players.</summary>
public sealed class RankItem : BindableBehaviour
{
    private readonly List<RankSubItem> slots = [];
    private Button rankButton = null!;
    private SceneObject emptyTip = null!;

    public event Action? Event_OnClick;

    public IReadOnlyList<RankSubItem> Slots => slots;

    public void Refresh(RankGameData rank)
    {
        for (var i = 0; i < slots.Count; i++)
        {
            // With 3 slots and 2 players the last slot is hidden; players beyond the last slot are
            // left out.
            var isTaken = i < rank.rankItemDataList.Count;
            slots[i].SceneObject.SetActive(isTaken);
            if (isTaken) slots[i].Data = rank.rankItemDataList[i];
        }
        emptyTip.SetActive(rank.rankItemDataList.Count == 0);
    }

    protected override void OnCreated()
    {
        // Inactive ones count too, so a slot that starts out hidden can still be filled.
        SceneObject.GetComponentsInTree(slots, includeInactive: true);
        foreach (var slot in slots)
            slot.SceneObject.SetActive(false);
        rankButton.OnClick.AddListener(() => Event_OnClick.Raise());
    }
}
