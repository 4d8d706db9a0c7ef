using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;

namespace GameFramework;

public static partial class NetworkSystem
{
    private static void ReceiveData(byte[] bytes)
    {
        (sendHeartbeatTimer, heartbeatTimeoutCount) = (0, 0);
        var isSound = messageTool.Decode(bytes, out var frames);
        foreach (var frame in frames)
        {
            // One frame that fails takes none of the others with it.
            try
            {
                Receive(frame);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
        if (isSound) return;
        logger.E(messageTool.Fault);
        Disconnect("数据异常");
    }

    private static void Receive(NetworkMessageData frame)
    {
        if (frame.cmd == GameProtocolNumber.CmdHeartBeatResp)
        {
            if (CanPrintLog(frame.cmd)) logger.I("收到心跳");
            return;
        }
        if (!frame.isSucceed) ReportError(frame);
        var isPush = serverPushCallbackDict.TryGetValue(frame.cmd, out var pushCallback);
        if (isPush ? IsKnown(frame) : IsGivenUp(frame)) return;
        var data = isPush ? new NetworkGameData { reqCMD = frame.cmd } : TakePending(frame);
        if (data == null)
        {
            // At a return the server says again also what was heard.
            if (isAway) return;
            // Pushes whose feature is not there yet are no fault.
            if (ProtocolRegistry.Find(frame.cmd) is { IsPush: true }) logger.I("收到了 respCMD: " + frame.cmd);
            else logger.E($"找不到 cmd: {frame.cmd} 对应的NetworkGameData");
            return;
        }
        Read(frame, data);
        // What can't be read is told again at the return.
        if (data.responseCode == NotAnswered && !isPush && EndsLine(data))
        {
            callbackDataList.Insert(0, data);
            return;
        }
        if (CanPrintLog(frame.cmd)) logger.I($"收到了 respCMD: {frame.cmd} message: {data.message} code：{frame.responseCode}");
        // Nothing has waited on this line for an answer that is only told again.
        if (!data.IsRepeated) OnAfterReceived.Raise(data.reqCMD, data.respCMD, frame.sequenceNumber);
        if (isPush) pushCallback!(data);
        else Answer(data);
    }

    private static void Answer(NetworkGameData data)
    {
        data.callback?.Invoke(data);
        if (!data.isSucceed && !data.IsTold) OnRefused.Raise(data);
    }

    // A push has a number only at a return, when it is told again what a request brought. Whoever has its answer has seen that.
    private static bool IsKnown(NetworkMessageData push) =>
        isAway && push.sequenceNumber != 0 && !kept.Exists(request => request.sequenceNumber == push.sequenceNumber);

    // The server has done it after all. Only a new login tells what.
    private static bool IsGivenUp(NetworkMessageData reply)
    {
        if (!givenUp.Remove(reply.sequenceNumber)) return false;
        if (reply.isSucceed && IsKept(reply.cmd - 1)) Disconnect("心跳停止");
        return true;
    }

    private static void Read(NetworkMessageData frame, NetworkGameData data)
    {
        data.respCMD = frame.cmd;
        data.responseCode = frame.responseCode;
        try
        {
            data.message = ProtocolRegistry.Find(frame.cmd)?.Parse(frame.data);
        }
        catch (InvalidProtocolBufferException exception)
        {
            logger.E($"{frame.cmd}: {exception.Message}");
            data.message = ProtocolRegistry.Find(frame.cmd)?.Parse(null);
            // A refusal counts by its code, whatever its body says.
            if (!frame.isSucceed) return;
            data.responseCode = NotAnswered;
            // Without its answer a request leads nowhere, but the game goes on without a push.
            if (data.reqCMD != data.respCMD) Disconnect("数据异常");
        }
    }

    // A peer that gives back no numbers answers in the order of asking.
    private static NetworkGameData? TakePending(NetworkMessageData frame)
    {
        if (Take(kept, request => request.respCMD == frame.cmd && request.sequenceNumber == frame.sequenceNumber) is { } repeated)
        {
            repeated.IsRepeated = true;
            return repeated;
        }
        return Take(callbackDataList, request => request.respCMD == frame.cmd && request.sequenceNumber == frame.sequenceNumber)
            ?? Take(callbackDataList, request => request.respCMD == frame.cmd);
    }

    private static NetworkGameData? Take(List<NetworkGameData> requests, Predicate<NetworkGameData> isMeant)
    {
        var index = requests.FindIndex(isMeant);
        if (index < 0) return null;
        var data = requests[index];
        requests.RemoveAt(index);
        return data;
    }

    // The server may still do what it hasn't answered, and only a new login tells.
    private static void GiveUpLost(float deltaTime)
    {
        // A slow server answers one after the other: the time of each begins when it is the next.
        if (callbackDataList is [var next, ..]) next.waited += deltaTime;
        // A callback may send, or end the line.
        while (callbackDataList is [var lost, ..] && lost.waited >= (lost.hasEndedLine ? LastWait : LongestWait))
        {
            if (EndsLine(lost))
            {
                Disconnect("心跳停止");
                return;
            }
            callbackDataList.RemoveAt(0);
            givenUp.Add(lost.sequenceNumber);
            logger.E($"{lost.reqCMD}: no answer");
            Deliver(lost);
        }
    }

    // Once for each request: one that is never answered would end the line for ever.
    private static bool EndsLine(NetworkGameData unanswered)
    {
        if (unanswered.hasEndedLine || !IsKept(unanswered.reqCMD)) return false;
        logger.E($"{unanswered.reqCMD}: no answer yet");
        return unanswered.hasEndedLine = true;
    }

    /// <summary>Tells the caller of a request that no answer will come.</summary>
    private static void Deliver(NetworkGameData unanswered)
    {
        unanswered.responseCode = NotAnswered;
        try
        {
            OnAfterReceived.Raise(unanswered.reqCMD, unanswered.respCMD, unanswered.sequenceNumber);
            Answer(unanswered);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    private static void ReportError(NetworkMessageData frame)
    {
        var text = $"错误 respCMD: {frame.cmd} code：{frame.responseCode} {(ErrorCode)frame.responseCode}";
        logger.E(text);
        if (!BuildConfig.IsDevelop) return;
        ConfirmUI.Ask("网络交互错误", text, null, ConfirmUI.ButtonLayout.OnlyConfirm);
    }
}
