using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Multiplies the colours of the particles below its object by that of the ground, so that earth looks like what was hit. It is paler, as it is dry.</summary>
public sealed class FXSoil : FXInterface
{
    /// <summary>How much of the colour is that of dust.</summary>
    private const float DUSTY = .5f;

    private static readonly Color s_Dust = Color.Parse("#F0DCBC");

    private (ParticleSystem System, Color Color, Color Other)[] m_Parts = [];

    public override void OnInitialize() =>
        m_Parts = [.. Object.GetAllBelow<ParticleSystem>(inactive: true).Select(static part => (part, part.Main.Color, part.Main.OtherColor))];

    protected override void OnPlay(EngineObject? owner)
    {
        Color earth = Color.Lerp(HomeIsland.Current?.Earth ?? Color.White, s_Dust, DUSTY);
        foreach ((ParticleSystem part, Color color, Color other) in m_Parts)
            (part.Main.Color, part.Main.OtherColor) = (color * earth, other * earth);
    }
}
