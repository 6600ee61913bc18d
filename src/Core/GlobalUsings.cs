global using System.Numerics;
global using Engine;
global using Engine.Graphics;
global using Engine.Scene;
global using Quorvane.Core;
global using Quorvane.Localization;
global using R3;
