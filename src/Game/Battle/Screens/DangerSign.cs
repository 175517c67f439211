namespace Ironvale.Game.UI;

/// <summary>
/// The sign of a squad near its end, which is the same on the field, on its card and on the pointer to it: small and still while little is left of
/// the squad, and large and throbbing while it is the next to fall.
/// </summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>The still sign, and what the other one gains with each throb, as fractions of its size.</summary>
    private const float STILL_SIZE = .66f, THROB = .2f;

    /// <summary>As a fraction of the template's size, without its throbbing.</summary>
    public static float GetSize(SquadDanger danger) => danger switch
    {
        SquadDanger.Calling => 1,
        SquadDanger.Lasting => STILL_SIZE,
        _ => 0,
    };

    /// <param name="danger">Of the squad.</param>
    /// <param name="scale">Of what it is on, which doesn't change its own size.</param>
    public void Show(SquadDanger danger, float scale = 1)
    {
        Object.Active = danger != SquadDanger.None;
        float throb = danger == SquadDanger.Calling ? 1 + THROB * EndangeredSquad.Glow : 1;
        Transform.LocalScale = Vector3.One * (GetSize(danger) * throb / scale);
    }
}
