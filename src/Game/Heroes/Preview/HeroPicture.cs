using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The hero on screens: their preview's picture, which a finger turns.</summary>
public static class HeroPicture
{
    extension(RawImage picture)
    {
        /// <summary>Once for each picture that carries a <see cref="DragArea"/>.</summary>
        public void TurnHeroByFinger() =>
            picture.GetComponent<DragArea>()?.OnDragged.AddListener(static pointer => HeroInUI.instance?.RotateHero(-pointer.Delta.X));

        /// <summary>Shows the preview, as it is from now on.</summary>
        /// <param name="scale">How large.</param>
        /// <param name="footDistance">How far below the screen's middle the hero stands.</param>
        public void ShowHero(float scale = 1, float footDistance = 0)
        {
            if (HeroInUI.instance is not { } preview) return;
            preview.SetCameraVisible(true);
            picture.GetComponent<RenderTextureAutoSize>()?.SetBasicScale(scale);
            picture.Texture = preview.RenderTexture;
            picture.SetNativeSize();
            picture.Rect.AnchoredPosition = new(0, -GameLauncher.HeroFootPosYInUI * picture.Transform.LocalScale.X - footDistance);
        }
    }
}
