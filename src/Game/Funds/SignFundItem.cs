using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A day of the fund. A tap on its reward claims it, or explains it while there is nothing to claim.</summary>
public sealed class SignFundItem : ListViewItem
{
    private const int DayText = 1130032;

    private Label whichDayText = null!;
    private PropsRewardItem propsRewardItem = null!;
    private SceneObject lockImage = null!;
    private SignFundGameData? gameData;

    public void Init(SignFundGameData data)
    {
        gameData = data;
        whichDayText.Text = TextSystem.Format(DayText, data.TableData.Day);
        lockImage.SetActive(data.ReceiveStatus == ReceiveAwardStatus.Init);
        data.RewardPropsData.status = data.ReceiveStatus;
        propsRewardItem.Data = data.RewardPropsData;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        propsRewardItem.Event_OnItemClick += _ => gameData is not { } day || !FundOffer.Claim(FundModel.SignFundGroupID, day.ID, false, day.ReceiveStatus);
    }
}
