using System.Text;

namespace Tallbrook.Engine.Text;

/// <summary>The everyday part of a text's layout.</summary>
public static class TextExtensions
{
    extension(IText text)
    {
        public string Text
        {
            get => text.Layout.Text;
            set => text.Layout.Text = value;
        }

        public float FontSize
        {
            get => text.Layout.FontSize;
            set => text.Layout.FontSize = value;
        }

        public Alignment Alignment
        {
            get => text.Layout.Alignment;
            set => text.Layout.Alignment = value;
        }

        /// <summary>Takes the builder's characters without making a string.</summary>
        public void SetText(StringBuilder content) => text.Layout.SetText(content);

        /// <summary>Writes the number without making a string.</summary>
        public void SetText(int number) => text.Layout.SetText(number);
    }
}
