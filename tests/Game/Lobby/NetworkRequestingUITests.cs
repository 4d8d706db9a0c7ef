/*
 * Plays sequences of begun and ended waits against NetworkRequestingUI and checks whether its veil
 * is open afterwards. Waits are counted: one "-bag" ends only one of two "+bag", an end without a
 * beginning takes nothing from a later wait, and "lost" drops them all.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Game.Tests.Lobby;

public sealed class NetworkRequestingUITests : LobbyTest
{
    // "+" begins a wait and "-" ends it: for the web, or for an answer to a command.
    [Theory]
    [InlineData("+web -web", false)]
    [InlineData("+bag +bag -bag", true)]
    [InlineData("+bag +web -bag", true)]
    [InlineData("+bag +web -bag -web", false)]
    [InlineData("-web -web +web", true)]
    [InlineData("+bag -login", true)]
    [InlineData("+bag +bag +web lost", false)]
    public void The_veil_stays_until_nothing_is_awaited(string steps, bool isOpen)
    {
        foreach (var step in steps.Split(' '))
        {
            // Whatever is not "bag" becomes the login command; the web and "lost" steps do not use
            // it.
            var command = step[1..] == "bag" ? GameProtocolNumber.CmdPropsPackReq : GameProtocolNumber.CmdLoginReq;
            switch (step)
            {
                // The exact words have to stand before the pattern for a leading plus, which would
                // match "+web" too.
                case "+web": NetworkRequestingUI.Show(); break;
                case "-web": NetworkRequestingUI.Hide(); break;
                case "lost": NetworkRequestingUI.Clear(); break;
                case ['+', ..]: NetworkRequestingUI.Show(command); break;
                default: NetworkRequestingUI.Hide(command); break;
            }
        }
        Assert.Equal(isOpen, UISystem.IsOpen<NetworkRequestingUI>());
    }
}
