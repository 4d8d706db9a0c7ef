using Zelk.Texts;

namespace GameFramework;

/// <summary>An item in the reward popup, with its name and, where it was multiplied, how often.</summary>
public class GetPropsTipsItem : PropsCountItem
{
    private Label equipName = null!;
    private Label textComp = null!;
    private SceneObject extraObj = null!;

    public void Init(GetPropsTipsData data)
    {
        Data = data;
        equipName.Text = data.Name;
        SetExtraInfo(data);
    }

    public void SetExtraInfo(GetPropsTipsData data)
    {
        var factor = data is { OrginType: OrginType.GoldTouch, ExtraParam: float times } ? times : 1;
        if (factor != 1) textComp.Text = factor + TextSystem.GetText(1000421);
        extraObj.SetActive(factor != 1);
    }
}
