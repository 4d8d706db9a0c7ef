using Zelk.Templates;

namespace GameFramework;

/// <summary>The row objects of a list: those in use, those waiting for an entry, and hidden ones kept for later.</summary>
internal sealed class ListRows(ListView list, ListGeometry geometry)
{
    private readonly List<ListViewItem> usingItemList = [];
    private readonly Queue<ListViewItem> willUsingItemList = new();
    private readonly Queue<ListViewItem> recycledItemList = new();
    private readonly List<string> names = [];

    public SceneObject Template { get; set; } = null!;

    /// <summary>Whether the list was last scrolled towards later entries: rows are given up from the other end.</summary>
    public bool MovesForward { get; set; } = true;

    /// <summary>In the order of their entries, which follow each other without a gap.</summary>
    public List<ListViewItem> InUse => usingItemList;

    /// <summary>Makes the names of that many rows, by which the tutorial finds them; made while scrolling, they would leave garbage.</summary>
    public void NameRows(int count)
    {
        while (names.Count < count)
            names.Add($"{Template.Name}_{names.Count}");
    }

    /// <summary>Has a range of entries shown, each by one row.</summary>
    /// <param name="range">The first and the last.</param>
    /// <param name="force">Has rows filled again that show their entry already.</param>
    public void Show((int First, int Last) range, bool force)
    {
        var (first, last) = (range.First, Math.Min(range.Last, geometry.Count - 1));
        var count = Math.Max(0, last - first + 1);
        KeepCount(count);
        if (count > 0) Bind(first, last, force);
    }

    public void Clear()
    {
        foreach (var item in usingItemList.Concat(willUsingItemList).Concat(recycledItemList))
            item.SceneObject.Destroy();
        usingItemList.Clear();
        willUsingItemList.Clear();
        recycledItemList.Clear();
    }

    /// <summary>Has rows drawn in the order of their entries.</summary>
    public void Sort(bool ascending)
    {
        var lastPlace = list.Content.ChildCount - 1;
        for (var i = 0; i < usingItemList.Count; i++)
        {
            var place = usingItemList[ascending ? usingItemList.Count - 1 - i : i].Transform;
            if (place.SiblingIndex != lastPlace - i) place.SiblingIndex = lastPlace - i;
        }
    }

    private void KeepCount(int count)
    {
        while (usingItemList.Count > count)
        {
            var at = MovesForward ? 0 : usingItemList.Count - 1;
            var item = usingItemList[at];
            usingItemList.RemoveAt(at);
            list.RaiseHidden(item);
            item.SceneObject.SetActive(false);
            item.OnLoseCentered();
            recycledItemList.Enqueue(item);
        }
        while (usingItemList.Count + willUsingItemList.Count < count)
        {
            if (recycledItemList.TryDequeue(out var item)) item.SceneObject.SetActive(true);
            else item = Make();
            willUsingItemList.Enqueue(item);
        }
    }

    private ListViewItem Make()
    {
        var made = Template.Clone(list.Content);
        made.SetActive(true);
        var item = made.GetComponent<ListViewItem>() ?? throw new InvalidOperationException($"The row \"{Template.Name}\" needs a ListViewItem on its root");
        item.SetListView(list);
        var place = item.Rectangle;
        place.LocalScale = Vector3.One;
        var size = place.Size;
        place.AnchorMin = place.AnchorMax = geometry.Corner;
        place.Size = size;
        list.RaiseCreated(item);
        return item;
    }

    private void Bind(int first, int last, bool force)
    {
        for (var i = 0; i < usingItemList.Count;)
        {
            var item = usingItemList[i];
            if (item.Index >= first && item.Index <= last)
            {
                Place(item, item.Index);
                if (force) Fill(item, item.Index);
                i++;
                continue;
            }
            usingItemList.RemoveAt(i);
            willUsingItemList.Enqueue(item);
            list.RaiseHidden(item);
            // It will show another entry, which is not the one in the middle.
            if (item.IsCenterOn) item.OnLoseCentered();
        }
        for (var index = first; index <= last; index++)
        {
            var at = index - first;
            if (at < usingItemList.Count && usingItemList[at].Index == index) continue;
            var item = willUsingItemList.Dequeue();
            Place(item, index);
            item.SceneObject.Name = names[index];
            usingItemList.Insert(at, item);
            Fill(item, index);
        }
    }

    private void Place(ListViewItem item, int index)
    {
        item.Rectangle.AnchoredPosition = geometry.PlaceOf(index);
        // Lists in gallery mode scale their rows instead.
        if (!list.IsGallery) item.Rectangle.SizeOffset = geometry.SizeOf(index);
    }

    private void Fill(ListViewItem item, int index)
    {
        item.Index = index;
        if (list.IsGallery) item.SetSize(geometry.SizeOf(index));
        list.RaiseRefresh(item);
    }
}
