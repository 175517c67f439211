namespace Ironvale.Game;

/// <summary>The badge of a status that tells once what happens to all in the place of a spell.</summary>
public sealed class SpellSign : Behaviour
{
    /// <summary>How far from the middle of its place it may be, in the radius of that.</summary>
    private const float REACH = 1.2f;

    private static readonly List<SpellSign> s_Signs = [];

    private Renderer? m_Badge;

    [Authored] private string m_Model = "";

    static SpellSign() => Host.OnReset(static () => s_Signs.Clear());

    /// <summary>An effect that ends hides its models at once.</summary>
    public bool IsShown => Object.ActiveInTree && m_Badge?.Enabled == true;

    public Vector3 Middle => Transform.Position + Transform.Up * (Transform.LossyScale.Y / 2);

    internal static SpellSign? Find(string model, SpellPlace place) => s_Signs.Find(
        sign => sign.m_Model == model && sign.IsShown && Vector3.Distance(sign.Transform.Position, place.Center) < REACH * place.Radius);

    internal static bool IsNear(string model, Vector3 place, float distance) => s_Signs.Exists(
        sign => sign.m_Model == model && sign.IsShown && Vector3.Distance(sign.Transform.Position, place) < distance);

    protected override void WhenCreated() => m_Badge = Object.GetBelow<Renderer>(inactive: true);

    protected override void WhenEnabled() => s_Signs.Add(this);

    protected override void WhenDisabled() => s_Signs.Remove(this);
}
