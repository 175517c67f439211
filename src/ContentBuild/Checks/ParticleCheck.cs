using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Only particles that are meshes have materials of their own. These are written for meshes; other particles would be drawn black.</summary>
internal sealed class ParticleCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        from found in content.AllRoots()
        from particles in found.Root.GetAllBelow<ParticleRenderer>(inactive: true)
        where particles.Look != ParticleLook.Mesh && particles.SharedMaterials.Length > 0
        select Problem.At(
            found.Source.File, 1, $"{found.Source.Name}: the particles \"{particles.Object.Name}\" have materials, but their look isn't Mesh");
}
