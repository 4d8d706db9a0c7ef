/*
 * Holds how many boxes of one kind to open, starting at one for each box shown. The four buttons
 * pass their steps through OnNumberButtonClick to SetOpenNumber, which keeps the number in range
 * and writes it out, and GetItems turns it into a single entry.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Chooses how many boxes are opened at once.</summary>
public sealed class BoxDropPanel : BaseBoxDropPanel
{
    private Label descText = null!;
    private Button subButton = null!;
    private Button sub10Button = null!;
    private Button addButton = null!;
    private Button add10Button = null!;
    private Label numberText = null!;
    private int openNumber;

    public override void Init(PropsBagData propsData)
    {
        // Comes first, since SetOpenNumber reads the box's count from PropsData.
        base.Init(propsData);
        SetOpenNumber(1);
        descText.Text = propsData.Des;
    }

    public void SetOpenNumber(int number)
    {
        // With 7 boxes, 1 + 10 gives 7, and 7 - 10 gives 1.
        openNumber = number < 1 ? 1 : (int)Math.Min(number, PropsData?.count ?? 0);
        numberText.SetText($"{openNumber}");
    }

    public void OnNumberButtonClick(int delta) => SetOpenNumber(openNumber + delta);

    public override SelectBoxItemProtocal[] GetItems() => PropsData is { } box ? [new() { ItemId = box.id, ItemCount = openNumber }] : [];

    protected override void OnCreated()
    {
        subButton.OnClick.AddListener(() => OnNumberButtonClick(-1));
        sub10Button.OnClick.AddListener(() => OnNumberButtonClick(-10));
        addButton.OnClick.AddListener(() => OnNumberButtonClick(1));
        add10Button.OnClick.AddListener(() => OnNumberButtonClick(10));
    }
}
