/*
 * Redeems a typed code by finding its table row, regardless of case and surrounding spaces, and
 * mailing that row's letter.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Mail;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Profile;

/// <summary>Codes that bring each player a letter with something in it, once.</summary>
internal sealed class GiftCodes : Feature
{
    [Answers(GameProtocolNumber.CmdCodeReq)]
    public static Answer Redeem(Player player, CodeReq request)
    {
        var code = request.Code.Trim();
        if (TableDataSystem.GetAllGiftCodeTableData().FirstOrDefault(row => row.Code.Equals(code, StringComparison.OrdinalIgnoreCase)) is not { } row)
            return ErrorCode.CodeUseFail;
        var redeemed = player.State<GiftCodeState>().Codes;
        // Goes by the row's ID instead of the text, so the same code typed in other case doesn't
        // count as a new one.
        if (redeemed.Contains(row.ID))
            return ErrorCode.CodeHadUse;
        redeemed.Add(row.ID);
        return MailFeature.Send(player, row.Letter) ? ErrorCode.NoError : ErrorCode.CodeUseFail;
    }
}
