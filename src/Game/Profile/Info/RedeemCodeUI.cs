/*
 * Sends a gift code to the server and tells the player if it was accepted. The button and a submit
 * from the keyboard both lead to Redeem, which closes the dialog without waiting for the reply;
 * the callback therefore uses nothing of the dialog.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Takes a gift code. What it is worth comes from the server.</summary>
public sealed class RedeemCodeUI : BaseUI
{
    private Button mask = null!;
    private Button closeButton = null!;
    private Button button = null!;
    private TextField codeInput = null!;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        button.OnClick.AddListener(Redeem);
        codeInput.OnSubmit.AddListener(_ => Redeem());
    }

    private void Redeem()
    {
        var code = codeInput.Text.Trim();
        // Blanks alone are trimmed to nothing, so no request goes out and the dialog stays open.
        if (code.Length == 0) return;
        NetworkSystem.Send(new CodeReq { Code = code }, static data =>
        {
            if (data.isSucceed) TipsUIManager.ShowByTextID(1260015);
            else data.IsGranted();
        });
        Hide();
    }

    private void Hide()
    {
        codeInput.Text = "";
        Close();
    }
}
