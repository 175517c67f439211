using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Only particles that are meshes have materials of their own. These are written for meshes; other particles would be drawn black. Smoke and
/// dust consist of few large puffs: many small ones look like gravel, and hide who fights behind them.
/// </summary>
internal sealed class ParticleCheck : IContentCheck
{
    private const int MOST_PUFFS = 24;

    public IEnumerable<Problem> Check(ContentSet content) =>
        from found in content.AllRoots()
        from particles in found.Root.GetAllBelow<ParticleRenderer>(inactive: true)
        let fault = FindFault(particles)
        where fault != null
        select Problem.At(found.Source.File, 1, $"{found.Source.Name}: the particles \"{particles.Object.Name}\" {fault}");

    private static string? FindFault(ParticleRenderer particles)
    {
        if (particles.Look != ParticleLook.Mesh && particles.SharedMaterials.Length > 0)
            return "have materials, but their look isn't Mesh";
        return particles.Style is EffectStyle.Cloud or EffectStyle.Dust && particles.Get<ParticleSystem>()?.Main.MaxParticles > MOST_PUFFS
            ? $"are more than {MOST_PUFFS} puffs; fewer and larger ones show more"
            : null;
    }
}
