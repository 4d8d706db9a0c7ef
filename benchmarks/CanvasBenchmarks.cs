/*
 * Measures what a large screen costs when nothing changes, when texts change, when everything
 * moves and when a row changes its height. Build makes the tree of widgets once, and the
 * benchmarks change it in place through the kept labels and the content. Most go through Frame,
 * which steps the engine and then draws; OneRowGrows and Hits run no frame. The shared frame
 * counter makes each call differ from the one before.
 */
using BenchmarkDotNet.Attributes;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Texts;

namespace Zelk.Benchmarks;

/// <summary>Frames of a screen with 500 widgets: a list of 100 rows in a column, each with a ground, an icon, two texts and a button.</summary>
[MemoryDiagnoser]
public class CanvasBenchmarks
{
    private const int Rows = 100;

    private readonly List<Label> labels = [];
    private readonly List<SceneObject> hits = [];
    private RectTransform content = null!;
    private int frame;

    [GlobalSetup]
    public void Build()
    {
        Engine.Reset();
        labels.Clear();
        var canvas = Make(null, "canvas", 0, 0, 0);
        canvas.SceneObject.AddComponent<Canvas>();
        content = Make(canvas, "content", 0, 700, 0);
        content.SceneObject.AddComponent<ColumnLayout>().FitHeight = true;
        content.SceneObject.AddComponent<SizeFitter>().Height = Fit.Preferred;
        for (var i = 0; i < Rows; i++)
        {
            var row = Make(content, "row", 0, 700, 12);
            row.SceneObject.AddComponent<Image>();
            row.SceneObject.AddComponent<LayoutElement>().PreferredHeight = 12;
            Make(row, "icon", -300, 10, 10).SceneObject.AddComponent<Image>();
            Make(row, "button", 300, 60, 10).SceneObject.AddComponent<Image>();
            // The two labels sit at x = -200 and x = 0; at a width of 180 they leave a gap of 20.
            for (var l = 0; l < 2; l++)
            {
                var label = Make(row, "label", l * 200 - 200, 180, 12).SceneObject.AddComponent<Label>();
                (label.FontSize, label.Text) = (10, $"Row {i}, text {l}");
                labels.Add(label);
            }
        }
        // Runs the first layout and drawing here, which keeps their cost out of the measured
        // calls.
        Engine.StepFrames(2);
        CanvasSystem.Draw();
    }

    [Benchmark]
    public int Still() => Frame();

    [Benchmark]
    public int OneLabelChanges()
    {
        labels[0].SetText($"{frame++}");
        return Frame();
    }

    [Benchmark]
    public int FiftyLabelsChange()
    {
        frame++;
        // Each row has two labels, so a stride of 4 takes the first label of every second row:
        // indices 0, 4, up to 196 of 200.
        for (var i = 0; i < 50; i++)
            labels[i * 4].SetText($"{frame + i} HP");
        return Frame();
    }

    [Benchmark]
    public int AllMoves()
    {
        // The offset runs through 1 to 49 and then 0, so it differs from the last one at each
        // call.
        content.AnchoredPosition = new(0, ++frame % 50);
        return Frame();
    }

    [Benchmark]
    public float OneRowGrows()
    {
        var row = (RectTransform)content.Children[frame++ % Rows];
        // The counter has already moved on, so row 0 first gets 12 + 1 = 13. A row's next turn
        // comes 100 calls later, and as 100 % 3 is 1, it then gets another height than before.
        row.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = 12 + frame % 3;
        // Reading the height is what asks for the result of the change, as no frame is run.
        return content.Height;
    }

    [Benchmark]
    public int Hits()
    {
        // The list is kept between calls, so its storage can be used again.
        CanvasSystem.FindHits(Display.PixelSize / 2, hits);
        return hits.Count;
    }

    private static int Frame()
    {
        Engine.Step(1 / 60f);
        // Returning a value from the drawing keeps the benchmark's result in use.
        return CanvasSystem.Draw().Version;
    }

    private static RectTransform Make(Transform? parent, string name, float x, float width, float height)
    {
        var rect = (RectTransform)SceneObject.CreateRect(name).Transform;
        if (parent != null) rect.SetParent(parent);
        rect.Size = new(width, height);
        rect.AnchoredPosition = new(x, 0);
        return rect;
    }
}
