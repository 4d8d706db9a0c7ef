/*
 * Measures a list that is far longer than its view. MakeList builds the scroll area and a row
 * template, connects the handlers for size and content and fills the list. ScrollFrame moves the
 * content a little at each call and turns round at the ends of a fixed range, while FillAnew
 * refreshes all rows from the start.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Benchmarks;

/// <summary>What lists cost: a frame of scrolling through ten thousand rows of different heights, and filling the list anew.</summary>
[MemoryDiagnoser]
public class UIBenchmarks
{
    private const int Count = 10_000;

    private ListView list = null!;
    private float way = 35;

    [GlobalSetup]
    public void MakeList()
    {
        Engine.Reset();
        var canvas = SceneObject.CreateRect("canvas");
        canvas.AddComponent<Canvas>();
        var root = Make("list", canvas, new(600, 1000));
        var row = Make("row", root, new(600, 90));
        row.AddComponent<ListViewItem>();
        row.AddComponent<Image>();
        Make("text", row, new(500, 60)).AddComponent<Label>();
        root.AddComponent<ScrollArea>().Content = (RectTransform)Make("content", root, default).Transform;
        // The root is off while the list is added, so the list has its template by the time it
        // becomes active.
        root.SetActive(false);
        list = root.AddComponent<ListView>();
        list.ItemTemplate = row;
        root.SetActive(true);
        // Five heights take turns: 70, 98, 126, 84 and 112. Index 3 gives 21 % 5 = 1 and so 70 +
        // 14 = 84.
        list.Event_OnCalculateItemSize += static index => new(600, 70 + index * 7 % 5 * 14);
        list.Event_OnRefreshScrollViewItem += static (item, index) => item.GetComponentInTree<Label>()!.SetText($"{index}");
        // Comes after the handlers, since filling the list needs sizes and texts.
        list.Refresh(Count);
    }

    [Benchmark]
    public int ScrollFrame()
    {
        var at = list.ContentOffset.Y;
        // An overshoot is at most one step of 35, so the next move leads back into the range and
        // the sign flips once per end.
        if (at < 0 || at > 500_000) way = -way;
        list.Content.AnchoredPosition += new Vector2(0, way);
        Engine.StepFrames(1);
        return CanvasSystem.Draw().Version;
    }

    [Benchmark]
    public void FillAnew() => list.Refresh(Count, true);

    private static SceneObject Make(string name, SceneObject parent, Vector2 size)
    {
        var made = SceneObject.CreateRect(name);
        made.Transform.SetParent(parent.Transform);
        ((RectTransform)made.Transform).Size = size;
        return made;
    }
}
