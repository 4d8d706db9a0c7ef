using Com.Zelk.Protocol;

namespace Zelk.Server.Features.Mail;

/// <summary>Has always a header and a body, also where damage has taken one.</summary>
internal sealed partial class Letter
{
    partial void OnConstruction() => (Header, Body) = (new MailHeader(), new MailBody());
}
