/*
 * Makes the mail screen reachable from the lobby and by jump, and routes three server pushes into
 * MailModel: one sets the letters up, one updates them and one deletes by id.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

internal sealed class MailFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Mail, static () => UISystem.Show<MailUI>());
        Serves(ModuleName.Mail);
        Badges(RedDotDefine.Mail);
        Jump(ModuleName.Mail, static () => UISystem.Show<MailUI>());
        OnPush<MailInitNotify>(static message => MailModel.Initialize(message.MailHeader));
        OnPush<MailUpdateNotify>(static message => MailModel.UpdateMail(message.MailHeader));
        OnPush<MailDelNotify>(static message => MailModel.DeleteMails(message.MailId));
    }
}
