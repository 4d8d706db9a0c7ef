/*
 * Draws one handbook entry and asks the server for its reward. MonsterBookUI calls Init whenever
 * the list fills a row, and Refresh then sets every part of the row from the entry's status,
 * progress and table row. The kind of entry decides twice: the type of table row picks the picture
 * and the marks, and the type of the entry picks the request.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>An entry of the handbook with its goal and reward.</summary>
public sealed class MonsterBookItem : ListViewItem
{
    private const string NightIcon = "Icon_Skull";

    private Image icon = null!;
    private Image icon1 = null!;
    private SceneObject starList = null!;
    private SceneObject bossFlag = null!;
    private SceneObject taskObj = null!;
    private Label taskName = null!;
    private Label taskDesc = null!;
    private Slider slider = null!;
    private Label progressText = null!;
    private Label rewardValue = null!;
    private Image rewardIcon = null!;
    private Button button = null!;
    private Label finishText = null!;
    private Label newTaskText = null!;

    public MonsterBookModel.ItemData? Data { get; private set; }

    public void Init(MonsterBookModel.ItemData data)
    {
        EnsureCreated();
        Data = data;
        Refresh(data);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        button.OnClick.AddListener(OnButtonClick);
    }

    private void Refresh(MonsterBookModel.ItemData data)
    {
        var (goal, reward, row) = (data.MaxProgressFunc(), data.RewardFunc(), data.TableDataFunc());
        var (isNew, isFinished) = (data.Status == ReceiveAwardStatus.Init, data.Status == ReceiveAwardStatus.Received);
        // Progress may run past the goal, so it is capped: 12 of 10 reads 10/10.
        progressText.SetText($"{Math.Clamp(data.Progress, 0, goal)}/{goal}");
        // A goal of zero counts as a full bar, which also keeps the division from running on zero.
        slider.Value = goal > 0 ? Math.Clamp((float)data.Progress / goal, 0, 1) : 1;
        button.SceneObject.SetActive(data.Status == ReceiveAwardStatus.CanReceive);
        rewardValue.SetText($"{reward.Count}");
        rewardIcon.Sprite = SpriteAtlasSystem.GetProps(reward.ID);
        (taskName.Text, taskDesc.Text) = (data.NameFunc(), data.DescFunc());
        // Only an AdvHandbookTableData row has a monster's picture; others use their own icon, or
        // the skull when there is none.
        icon.Sprite = row is AdvHandbookTableData monster ? SpriteAtlasSystem.GetMonsterIcon(monster.MonsterID)
            : SpriteAtlasSystem.GetCommonIcon((row as MowHandbookTableData)?.Icon ?? NightIcon);
        icon.Enabled = !isNew;
        taskName.Enabled = !isNew;
        icon1.Enabled = newTaskText.Enabled = isNew;
        finishText.Enabled = isFinished;
        taskObj.SetActive(!isNew && !isFinished);
        bossFlag.SetActive(!isNew && row is AdvHandbookTableData { Type: 1 });
        starList.SetActive(!isNew && row is AdvHandbookTableData);
        // A star for each round whose goal is met; all of them at the end.
        starList.ShowStars(isFinished ? data.MaxRound : data.Progress >= goal ? data.Round : data.Round - 1);
    }

    private void OnButtonClick()
    {
        // The status is read again at the click, since Init may have given this row another entry
        // since it was created.
        if (Data is not { Status: ReceiveAwardStatus.CanReceive } data) return;
        IMessage request = data is MonsterBookModel.AdvItemData ? new AdvHandbookRewardReq { GroupId = data.Id } : new MowHandbookRewardReq { Id = data.Id };
        // The reply changes nothing in the row itself; new values appear when Init is called
        // again.
        NetworkSystem.Send(request, static reply =>
        {
            reply.IsGranted();
        });
    }
}
