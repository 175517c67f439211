namespace Ironvale.Game;

/// <summary>The state of the game itself.</summary>
public sealed partial class ServerInterface
{
    /// <summary>Sent before login, so it uses the default encryption key.</summary>
    public static void GetGameStatus(Action<GameStatus>? callback) => Send(new RPCRequestResponseWithCache<Action<GameStatus>?, GameStatusResponse>(
        Routes.GAME_STATUS_GET_LIST,
        BuildJson(new GetGameStatusRequest { os = "android" }),
        callback,
        static (kept, reply) =>
        {
            kept?.Invoke(Required(reply.Status));
            return true;
        })
    {
        UseDefaultEncryption = true,
    });
}
