using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>A stage's picture in the choice of stages. A tap takes the stage at once.</summary>
public sealed class StageItem : ListViewItem
{
    private Image stageImage = null!;
    private Button stageButton = null!;
    private int stageID;

    public void Refresh(int stageID)
    {
        this.stageID = stageID;
        stageImage.Sprite = SpriteAtlasSystem.GetSprite($"MainUI_Stage{stageID:D2}", AtlasName.HomeAltas);
        stageImage.SetNativeSize();
    }

    public void OnStageButtonClick()
    {
        MainStageModel.SelectStage(stageID);
        UISystem.Hide<StageChooseUI>();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        stageButton.OnClick.AddListener(OnStageButtonClick);
    }
}
