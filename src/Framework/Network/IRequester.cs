namespace GameFramework;

/// <summary>Makes the answer to a web request of what came back.</summary>
internal interface IRequester
{
    Task<ResponseData> HandleRequestFinish(HttpResponseMessage response);

    ResponseData HandleRequestException(Exception error);
}
