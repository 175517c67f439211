using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Multiplies the colours of the particles below its object by that of the ground, so that earth looks like what was hit.</summary>
public sealed class FXSoil : FXInterface
{
    private (ParticleSystem System, Color Color, Color Other)[] m_Parts = [];

    public override void OnInitialize() =>
        m_Parts = [.. Object.GetAllBelow<ParticleSystem>(inactive: true).Select(static part => (part, part.Main.Color, part.Main.OtherColor))];

    protected override void OnPlay(EngineObject? owner)
    {
        Color earth = HomeIsland.Current?.Earth ?? Color.White;
        foreach ((ParticleSystem part, Color color, Color other) in m_Parts)
            (part.Main.Color, part.Main.OtherColor) = (color * earth, other * earth);
    }
}
