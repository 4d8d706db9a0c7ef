/*
 * Spreads a row of tabs apart around a chosen index and puts a marker at that tab's recorded
 * place. Init records the resting places and has to run first, since UpdatePos works from those
 * records and moves nothing while the list is empty. UpdatePosDelay hands the same work to the
 * layout item's delayed refresh.
 */
using Kit.UI.Comp;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A row of tabs that makes room for a marker at the chosen one.</summary>
public sealed class ToggleUtil : Component
{
    [Authored] private bool ignoreFirst;
    [Authored] private int offset;
    [Authored] private List<Transform> list_TransMove = [];
    [Authored] private Transform? trans_MainMove;
    private Label? text_MainMove;
    private Vector2 defaultPos;
    private readonly List<PosInfo> orginPosList = [];

    private readonly record struct PosInfo(Vector2 orginPos, Vector2 leftPos, Vector2 rightPos);

    /// <summary>Takes the places the tabs and the marker have now as their own.</summary>
    public void Init()
    {
        // With ignoreFirst the side places equal the resting place, so UpdatePos shifts a tab by
        // offset once, otherwise twice: from x 100 with offset 10, to 90 or 110 against 80 or 120.
        var aside = ignoreFirst ? Vector2.Zero : new Vector2(offset, 0);
        orginPosList.Clear();
        foreach (var tab in list_TransMove)
        {
            var place = PlaceOf(tab);
            orginPosList.Add(new(place, place - aside, place + aside));
        }
        if (trans_MainMove != null) defaultPos = PlaceOf(trans_MainMove);
    }

    /// <summary>Moves once the layout around it has settled.</summary>
    public void UpdatePosDelay(int targetIndex, string str) => GetComponent<LayoutItem>()?.RefreshDelay(() => UpdatePos(targetIndex, str));

    public void UpdatePos(int targetIndex, string str)
    {
        if (trans_MainMove == null) return;
        for (var i = 0; i < orginPosList.Count; i++)
        {
            var place = orginPosList[i];
            // Tab 0 stays put and the marker goes back to its default place, unless a later pass
            // of this loop reaches the target.
            if (i == 0 && ignoreFirst)
            {
                trans_MainMove.LocalPosition = new(defaultPos, 0);
                continue;
            }
            if (i == targetIndex) trans_MainMove.LocalPosition = new(place.orginPos.X, trans_MainMove.LocalPosition.Y, 0);
            var x = i > targetIndex ? place.rightPos.X + offset : place.leftPos.X - offset;
            list_TransMove[i].LocalPosition = new(x, place.orginPos.Y, 0);
        }
        SetAdditionText(str);
    }

    public void SetAdditionText(string text)
    {
        // An empty text keeps the caption as it is.
        if (text.Length == 0) return;
        text_MainMove ??= trans_MainMove?.SceneObject.FindChild("Text")?.GetComponent<Label>();
        if (text_MainMove != null) text_MainMove.Text = text;
    }

    private static Vector2 PlaceOf(Transform tab) => new(tab.LocalPosition.X, tab.LocalPosition.Y);
}
