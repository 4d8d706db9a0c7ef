/*
 * Draws the gift of one login day from its game data: the day's number, the gift's name, and its
 * icon with the claim status.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The gift of one of the first seven days.</summary>
public sealed class LoginRewardItem : BindableBehaviour
{
    private const int DayText = 1150108;

    private SceneObject canGetObj = null!;
    private Label dayText = null!;
    private Label nameText = null!;
    private PropsRewardItem propsRewardItem = null!;

    public SevenLoginGameData? GameData { get; private set; }

    public void Init(SevenLoginGameData day)
    {
        EnsureCreated();
        GameData = day;
        var gift = day.TableData.Reward;
        // Lit only while the gift can be claimed; any other status shows through propsRewardItem
        // alone.
        canGetObj.SetActive(day.GetAwardStatus == ReceiveAwardStatus.CanReceive);
        dayText.Text = TextSystem.Format(DayText, day.TableData.ID);
        // A gift without item data gets an empty name.
        nameText.Text = PropsBasicData.GetOne(gift.id)?.Name ?? "";
        propsRewardItem.Data = new PropsRewardData(gift.id, gift.count) { status = day.GetAwardStatus };
    }
}
