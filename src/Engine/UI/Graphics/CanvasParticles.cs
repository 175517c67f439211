/*
 * Draws each particle as one sprite quad. AfterFrame marks the mesh stale every frame, so the next
 * Refresh clears it and calls Build, which reads the particles afresh.
 */
namespace Ironvale.Engine;

/// <summary>Draws the <see cref="ParticleSystem"/> of its object on a canvas. The system must simulate locally, in canvas units.</summary>
public sealed class CanvasParticles : Graphic
{
    private ParticleSystem? m_System;

    [Authored] public Sprite? Sprite { get; set; }

    internal override Texture? Texture => Sprite?.Texture;

    protected internal override void WhenCreated()
    {
        m_System = Get<ParticleSystem>();
        // Lets pointer events through to whatever lies beneath the particles.
        TouchTarget = false;
    }

    protected internal override void AfterFrame() => Invalidate();

    protected override void Build(CanvasMesh mesh, float scale)
    {
        if (m_System == null || Sprite == null)
            return;
        var whole = new Rect(0, 0, 1, 1);
        foreach (ref readonly Particle particle in m_System.Particles)
        {
            // Dividing by the sprite's height makes the particle size the quad's height: a 64 by
            // 32 sprite at size 10 becomes 20 by 10.
            Vector2 size = Sprite.Size / Sprite.Size.Y * ParticleRenderer.SizeOf(in particle, m_System);
            var place = new Rect(particle.Place.X - size.X / 2, particle.Place.Y - size.Y / 2, size.X, size.Y);
            mesh.Add(place, Sprite.Uv, ParticleRenderer.ColorOf(in particle, m_System) * Color, whole);
        }
    }
}
