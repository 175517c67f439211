namespace Ironvale.Game.UI;

/// <summary>
/// The throbbing sign of a squad that calls for help, which is the same on the field, on its card and on the pointer to it.
/// </summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>What it gains with each throb, as a fraction of its size.</summary>
    private const float THROB = .2f;

    /// <param name="danger">Of the squad.</param>
    /// <param name="scale">Of what it is on, which doesn't change its own size.</param>
    public void Show(SquadDanger danger, float scale = 1)
    {
        Object.Active = danger == SquadDanger.Calling;
        Transform.LocalScale = Vector3.One * ((1 + THROB * EndangeredSquad.Glow) / scale);
    }
}
