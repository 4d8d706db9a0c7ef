/*
 * Writes each mail's header as one text line.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class MailBoxState : IFeatureState
{
    public IEnumerable<string> Describe() => MailModel.MailDataList.Select(static mail => $"mail {mail.header}");
}
