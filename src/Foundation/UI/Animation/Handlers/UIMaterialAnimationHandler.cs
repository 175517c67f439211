/*
 * Drives float properties of an image's material, pairing property names and curves by index. The
 * image gets its own copy of the material, so animating it does not alter the asset that others
 * may use.
 */
namespace Ironvale.Game;

/// <summary>Animates the material properties of its target's image along curves.</summary>
public abstract class UIMaterialAnimationHandler<TAnimation> : UICustomAnimationHandler<TAnimation, Transform>
    where TAnimation : UIMaterialAnimation
{
    private int[] m_ParamIds = [];
    private Image? m_Image;

    protected override void InitializeCustomAnimation(TAnimation animation, Transform target)
    {
        m_ParamIds = [.. animation.PropertyName.Select(Shader.Property)];
        // Property ids are refreshed at each initialization, but an image found earlier keeps the
        // material copy it already has.
        if (m_Image.Exists())
            return;
        m_Image = animation.Material == null ? null : target.Get<Image>();
        if (m_Image == null)
            WhenMaterialMissing();
        else
            m_Image.Material = animation.Material!.Copy();
    }

    protected override void AnimateValues(TAnimation animation, Transform target, float delta)
    {
        // Stops at the shorter array: three properties with two curves animate two properties.
        for (int i = 0; m_Image.Exists() && i < m_ParamIds.Length && i < animation.ValueCurves.Length; i++)
            m_Image.Material.SetFloat(m_ParamIds[i], animation.ValueCurves[i].Evaluate(delta));
    }

    protected virtual void WhenMaterialMissing()
    {
    }
}
