using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Sessions;

namespace Zelk.Server.Players;

// A client that comes back after its line broke is told the last answers again. It knows them by the numbers of its requests, and asks
// again only for what was never carried out.
internal sealed partial class Player
{
    // More than a client has under way at once.
    private const int MostAnswers = 32;

    private const int MostOtherDevices = 2;

    // Written with what the request has changed: both are there after a crash, or neither.
    private AnswerState KeepAnswer(NetworkMessageData request, Answer answer)
    {
        var state = State<AnswerState>();
        if (state.Last.Count >= MostAnswers)
            state.Last.RemoveAt(0);
        state.Last.Add(new GivenAnswer
        {
            Number = request.sequenceNumber,
            Request = (int)request.cmd,
            Body = answer.Message?.ToByteString() ?? ByteString.Empty,
            Gains = { pushes.OfType<ShowGainItemsNotify>() },
        });
        return state;
    }

    private void RepeatAnswers(Connection connection)
    {
        foreach (var given in State<AnswerState>().Last)
        {
            var request = new NetworkMessageData((GameProtocolNumber)given.Request, given.Number, 0, null);
            foreach (var gain in given.Gains)
                connection.Push(gain, given.Number);
            connection.Reply(request, ErrorCode.NoError, ProtocolRegistry.Find(request.cmd + 1)?.Parse(given.Body.ToByteArray()));
        }
    }

    private void ListenTo(string device, bool isReturn)
    {
        var state = State<AnswerState>();
        if (state.Device != device)
            Exchange(state, device);
        // A client that starts anew counts its requests anew.
        if (!isReturn)
            state.Last.Clear();
    }

    // Whoever was replaced may come back, and must not pay again for what they had asked before.
    private static void Exchange(AnswerState state, string device)
    {
        var known = state.Others.FirstOrDefault(other => other.Device == device) ?? new AnswerState();
        state.Others.Remove(known);
        if (state.Last.Count > 0)
            state.Others.Add(new AnswerState { Device = state.Device, Last = { state.Last } });
        if (state.Others.Count > MostOtherDevices)
            state.Others.RemoveAt(0);
        state.Device = device;
        state.Last.Clear();
        state.Last.Add(known.Last);
    }
}
