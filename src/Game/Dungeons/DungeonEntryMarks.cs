/*
 * Picks one of four marks for a dungeon's entry and fills in the ticket price. Show takes the
 * first that applies: locked, free, video, ticket. CanPay tells whether one of the ways to pay is
 * open and doesn't look at the lock.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Shows on what terms a dungeon can be entered now: locked, free, for a video, or for its price.</summary>
internal static class DungeonEntryMarks
{
    private const string EnoughColor = "#FFE9B8";
    private const string ShortColor = "#FF8A7A";

    /// <summary>
    /// Without a default table only the free and video counts decide.
    /// </summary>
    public static bool CanPay(DungeonModel.ItemData data) => data.LeftFreeCount > 0 || data.LeftAdCount > 0
        || data.DefaultTable is { } row && GameDataUtil.GetPropsCountByID(row.Tickets.id) >= row.Tickets.value;

    public static void Show(DungeonModel.ItemData data, SceneObject lockObj, SceneObject freeObj, SceneObject adObj, SceneObject ticketObj)
    {
        var shown = !data.Unlock ? lockObj : data.LeftFreeCount > 0 ? freeObj : data.LeftAdCount >= 1 ? adObj : ticketObj;
        // Marks are hidden by a scale of zero, so their objects stay active.
        foreach (var mark in (ReadOnlySpan<SceneObject>)[lockObj, freeObj, adObj, ticketObj])
            mark.Transform.LocalScale = mark == shown ? Vector3.One : Vector3.Zero;
        if (shown != ticketObj || data.DefaultTable is not { } row) return;
        var owned = GameDataUtil.GetPropsCountByID(row.Tickets.id);
        if (ticketObj.FindInTree("ticketIcon")?.GetComponent<Image>() is { } icon) icon.Sprite = SpriteAtlasSystem.GetProps(row.Tickets.id);
        if (ticketObj.GetComponentInTree<Label>() is not { } price) return;
        price.SetText($"{owned}/{row.Tickets.value}");
        // Owning exactly the price is enough: 2/2 takes EnoughColor, 1/2 takes ShortColor.
        price.Color = ColorUtil.ToColor(owned < row.Tickets.value ? ShortColor : EnoughColor);
    }
}
