/*
 * Opening the panel asks the server for proposed players, and a search for the typed text replaces
 * them. Both replies end in the private Show, which swaps resultList, refreshes the list view and
 * toggles the empty tip. The rows read resultList by index when the list view asks for them, so
 * the list is assigned before the refresh. searchStart tells that a search was sent since the
 * panel was opened.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Proposes players as friends, and finds others by name or number.</summary>
public sealed class SearchUserPanel : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private TextField userNameInputField = null!;
    private Button searchButton = null!;
    private ListView searchResultListView = null!;
    private SceneObject emptyTip = null!;
    private IReadOnlyList<UserBaseInfo> resultList = [];
    private bool searchStart;

    private InputFieldValidator Validator => userNameInputField.GetComponent<InputFieldValidator>()!;

    public void Show()
    {
        searchStart = false;
        userNameInputField.Text = "";
        SceneObject.SetActive(true);
        // Clears the rows of the previous opening. A count of 0 also turns the empty tip on, so it
        // has to be turned off after this call and not before.
        Show([]);
        // Somebody may be proposed yet.
        emptyTip.SetActive(false);
        NetworkSystem.Send(GameProtocolNumber.CmdFriendRefreshOtherPlayerListReq, null, data =>
        {
            // Proposals that come after a search are of no interest any more.
            if (data.isSucceed && !searchStart) Show(data.Message<FriendRefreshOtherPlayerListResp>().PlayerShowInfo);
        });
    }

    public void Hide() => SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        searchButton.OnClick.AddListener(Search);
        userNameInputField.OnSubmit.AddListener(_ => Search());
        Validator.SetInputBytesLimit(GameConfig.GetPlayerNameMaxBytes(), GameConfig.GetPlayerNameMaxSingleByteChar());
        searchResultListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            // An index past the end of the current list leaves the row as it is instead of
            // throwing.
            if (index < resultList.Count) row.GetComponent<FriendItem>()!.UserBaseInfo = resultList[index];
        };
    }

    private void Search()
    {
        if (userNameInputField.Text.Length == 0) TipsUIManager.ShowByTextID(1260034);
        else if (Validator.hasBlockWords) TipsUIManager.ShowByTextID(1160058);
        else
        {
            // Set before sending, so proposals that arrive while the search is under way are
            // dropped too. Only the next opening resets it, even if the search is refused.
            searchStart = true;
            NetworkSystem.Send(new FriendSearchOtherPlayerReq { PlayerCharacteristic = userNameInputField.Text }, data =>
            {
                if (data.isSucceed) Show(data.Message<FriendSearchOtherPlayerResp>().PlayerShowInfo);
            });
        }
    }

    private void Show(IReadOnlyList<UserBaseInfo> players)
    {
        resultList = players;
        searchResultListView.Refresh(players.Count, true);
        emptyTip.SetActive(players.Count == 0);
    }
}
